#pragma once

#include "Walk.h"

#include <random>
#include <regex>

namespace Rivu {
// Monkey testing: a player who presses what a finger can reach, mostly what he has not pressed yet, and now and then two things at
// once, the back key, a place where nothing is. He writes, drags, waits, is up at midnight, and comes home from time to time.
// A judge looks over his shoulder all the while. The same seed repeats a run.
class MonkeyTester {
public:
	// He likes buttons whose names begin so, or presses no others.
	MonkeyTester(Walk &walk, unsigned seed, const Text &liked = "", bool isOnly = false);
	// Empty when all was well; else what was found, each with what he had pressed before, and a picture.
	Text Roam(float seconds, const std::function<bool()> &isOver = nullptr);
	// How often he has been where, as "scene/window".
	const std::map<Text, int> &Places() const { return places; }
	// How often he has pressed what has never done anything; less than nothing for what has.
	const std::map<Text, int> &Idle() const { return idle; }

private:
	struct Target {
		Ref<Node> node;
		Vec2 at;
		Text name;
	};
	std::vector<Target> Targets() const;
	const Target &Choose(const std::vector<Target> &targets);
	void Act();
	void Press(const Target &target);
	void Aim();
	void Read(const std::function<void()> &act);
	void Leave(double seconds);
	void Rest(float seconds);
	void GoHome();
	void UseConnection(const Text &how);
	// What is wrong now, whatever he has done.
	void Look();
	void LookAtGains();
	void LookAtWindows();
	void LookAtMachine();
	void LookAtButtons();
	void ReadPurse();
	void Weigh();
	void Find(const Text &told, const Text &what = "");
	void Did(const Text &action);
	size_t Roll(size_t sides) { return dice() % sides; }

	Walk &walk;
	GainsReport &gains;
	const unsigned seed;
	std::mt19937 dice;
	std::regex liked;
	const bool hasLikes, isOnly, isOnline;
	bool isStuck = false;
	std::map<Text, int> pressed, places, idle, covers;
	std::deque<Text> actions;
	std::map<Text, Text> found;
	std::vector<Text> windows;
	double lastDeed = 0, lastTarget = 0, lastMove = 0, lastHome = 0;
	int machine = 0, shots = 0, silent = 0, said = 0;
	std::vector<int> weights;
};
}
