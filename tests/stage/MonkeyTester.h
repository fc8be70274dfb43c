#pragma once

#include "Walk.h"

#include <random>
#include <regex>

namespace Rivu {
// Monkey testing: a player presses whatever a finger can reach, mostly what he has not pressed yet, and now and then two things at once,
// the back key, or a place where nothing is. He writes, drags, waits, is up at midnight, and comes home from time to time. The tester looks
// for faults all the while. The same seed repeats a run.
class MonkeyTester {
public:
	// The player likes buttons whose names begin with `liked`, or presses no others.
	MonkeyTester(Walk &walk, unsigned seed, const Text &liked = "", bool isOnly = false);
	// Returns an empty text when all was well; else each fault with the last actions and a picture.
	Text Roam(float seconds, const std::function<bool()> &isOver = nullptr);
	// The number of visits by place, as "scene/window".
	const std::map<Text, int> &Places() const { return places; }
	// How often each button was pressed without any effect; negative for buttons that have had one.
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
	void Do(size_t action, const std::vector<Target> &targets, Vec2 anywhere);
	void Press(const Target &target);
	void Aim();
	void Leave(double seconds);
	void Rest(float seconds);
	void GoHome();
	void UseConnection(const Text &how);
	// Looks for faults on the screen and in the log.
	void Look();
	void LookAtGains();
	void LookAtWindows();
	void LookAtMachine();
	void LookAtButtons();
	void ReadPurse();
	void Weigh();
	void Find(const Text &told, const Text &what = "");
	void Did(const Text &action);
	size_t Roll(size_t sides) { return rng() % sides; }

	Walk &walk;
	GainsReport &gains;
	const unsigned seed;
	std::mt19937 rng;
	std::regex liked;
	const bool hasLikes, isOnly, isOnline;
	bool isStuck = false;
	std::map<Text, int> pressed, places, idle, covers;
	std::deque<Text> actions;
	std::map<Text, Text> found;
	std::vector<Text> windows;
	double lastDeed = 0, lastTarget = 0, lastMove = 0, lastHome = 0;
	// The state of the slot machine, the shots fired so far, taps in a row that fired none, and lines that the game has logged.
	int machine = 0, shots = 0, silent = 0, said = 0;
	std::vector<int> weights;
};
}
