#pragma once

#include "FaultInspector.h"
#include "Walk.h"

#include <random>
#include <regex>

namespace Rivu {
// Monkey testing: a player presses whatever a finger can reach, mostly what he has not pressed yet, and now and then two things at once,
// the back key, or a place where nothing is. He writes, drags, waits, is up at midnight, and comes home from time to time. An inspector
// looks for faults all the while. The same seed repeats a run.
class MonkeyTester {
public:
	// Which buttons the player presses: any, by his whims; some of them more often; or no others.
	enum class Preference { ANYTHING, MOSTLY, ONLY };
	// The names of the buttons that he likes begin with `liked`.
	MonkeyTester(Walk &walk, unsigned seed, Preference preference = Preference::ANYTHING, const Text &liked = "");
	// Returns an empty text when all was well; else each fault with the last actions and a picture.
	Text Roam(float seconds, const std::function<bool()> &isOver = nullptr);
	// The number of visits by place, as "scene/window".
	const std::map<Text, int> &Places() const { return inspector.Places(); }
	// How often each button was pressed that has never had an effect.
	std::map<Text, int> PressesWithoutEffect() const;

private:
	// The player's next action, by a random number. All other numbers press a button.
	enum Action : size_t {
		PRESS_BACK = 0,
		PRESS_ANYWHERE = 1,
		PRESS_TWO_BUTTONS = 2,
		FIRST_RARE_ACTION = 20,
		DRAG_SOMEWHERE = FIRST_RARE_ACTION,
		WAIT_LONG = 21,
		BREAK_CONNECTION = 22,
		LEAVE_GAME = 23,
		ACTION_COUNT = 30,
	};

	// What the player has seen of a button.
	struct Experience {
		int presses = 0;
		// None once a press has had an effect.
		std::optional<int> uselessPresses = 0;
	};

	struct Target {
		Ref<Node> node;
		Vec2 at;
		Text name;
	};

	std::vector<Target> Targets() const;
	const Target &Choose(const std::vector<Target> &targets);
	void Act();
	void DoAction(size_t action, const std::vector<Target> &targets, Vec2 anywhere);
	// Returns false when the number stands for a button.
	bool TryRareAction(size_t action, Vec2 anywhere);
	void PressSomeButton(const std::vector<Target> &targets, bool isTwo);
	void Press(const Target &target);
	void LeaveGame(double seconds);
	void Rest(float seconds);
	void GoHome();
	void UseConnection(BadConnection::Kind kind);
	bool HasPreference() const { return preference != Preference::ANYTHING; }
	size_t Roll(size_t sides) { return rng() % sides; }

	Walk &walk;
	std::mt19937 rng;
	std::regex liked;
	const Preference preference;
	FaultInspector inspector;
	// Nothing can be pressed any more.
	bool isStuck = false;
	// None while something can be pressed.
	std::optional<double> idleSince;
	std::map<Text, Experience> buttons;
};
}
