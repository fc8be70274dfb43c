#pragma once

#include "Walk.h"

namespace Rivu {
// Tries the ways of the game while a server spoils its answers. Nobody lists them: a door is whatever can be pressed at a place and
// asks the server for something, there or in what opens, and each window that waits for a message. It is gone through on a good line first, which tells
// what the server answers and what the player sees then. With an answer spoilt he must read a word within ten seconds and have a way
// on within 25; when the server is well again he must come to see the same.
class DoorTester {
public:
	struct Door {
		Text place;
		// What is pressed one after the other, as paths; "open ui_shop/shop" for a window. The last one is the door.
		std::vector<Text> steps;
		std::set<Text> answers;
		// The scene and its windows, and what can be read there each time.
		Text screen;
		std::set<Text> words;
		// What is wrong though all answers come.
		Text trouble;

		Text Name() const;
	};

	// For all doors of a place whose names have that in them.
	DoorTester(Stage &stage, Text pictures, Text place, Text part = "");

	std::optional<Door> Next();
	// What is wrong with it when that answer is spoilt so, as NetworkFaults names it; empty when all is well.
	Text Try(const Door &door, const Text &answer, const Text &kind);

private:
	struct Visit;

	void Add(const std::vector<Text> &before, const std::vector<Text> &names);
	// Goes through it on a good line, and notes what lies behind it.
	void Learn(Door &door);
	Text Spoil(const Door &door, const Text &answer, const Text &kind);

	Stage &stage;
	Text pictures, place, part;
	std::deque<Door> ways;
	std::set<Text> known;
	std::vector<Door> doors;
	// What the server says though nobody does anything.
	std::set<Text> noise;
};
}
