#pragma once

#include "sandbox/NetworkFaults.h"
#include "tests/stage/Stage.h"

namespace Rivu {
// Finds out where a player would be stuck when the server's answers are lost, late or spoilt. The tester looks for doors by itself: a door
// is any button at a place, or in a window that opens there, that asks the server for something, and any window that waits for a message.
// A first visit over a good line tells what the server answers and what the player sees. When an answer is spoilt, the player must read a
// message within ten seconds, and find a button to press within 25. When the answers come again, he must get to see the same as on the
// first visit.
class DoorTester {
public:
	struct Door {
		Text place;
		// The buttons to press one after the other, as paths; "open ui_shop/shop" for a window. The last one is the door.
		std::vector<Text> steps;
		std::set<Text> answers;
		// The scene and the windows behind the door.
		Text screen;
		// The texts that stand there on each visit.
		std::set<Text> texts;
		// Faults that show although all answers come.
		Text trouble;

		Text Name() const;
	};

	// Finds the doors of a place whose names contain `namePart`.
	DoorTester(Stage &stage, Text pictures, Text place, Text namePart = "");

	std::optional<Door> Next();
	// Returns what is wrong when the answer is spoilt, or an empty text.
	Text Try(const Door &door, const Text &answer, NetworkFaults::Fault fault);

private:
	struct Passage;

	void Add(const std::vector<Text> &before, const std::vector<Text> &names);
	// Goes through the door over a good line, and notes what lies behind.
	void Learn(Door &door);
	Text TryUnguarded(const Door &door, const Text &answer, NetworkFaults::Fault fault);

	Stage &stage;
	Text pictures, place, namePart;
	std::deque<Door> untriedDoors;
	// The names of all doors that were found, also of those that were tried.
	std::set<Text> knownNames;
	std::vector<Door> doors;
	// Messages that the server sends without a request.
	std::set<Text> pushedMessages;
};
}
