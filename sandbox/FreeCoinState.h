#pragma once

#include "Books.h"

namespace Rivu {
// Free coins: some after each wait, a die after a few of these, and a wheel after a few more. The lobby and the slots hall
// have one each, under the name of its note.
class FreeCoinState {
public:
	struct Rules {
		const char *note;
		int64_t wait;
		int diceAfter, wheelAfter;
	};

	FreeCoinState(const Books &books, const Rules &rules);
	int64_t SecondsLeft(double now) const;
	// The coins, the die or the wheel.
	bool IsAnyReady(double now) const { return !SecondsLeft(now) || dice >= rules.diceAfter || wheel >= rules.wheelAfter; }
	// As both lobbies are told it.
	Json Tell(double now) const;
	// By what the coins are multiplied; 0 when it is not time yet. Ways are 1 the coins alone, 2 a die, 3 a wheel.
	int Take(Books &books, double now, int way);
	void Read(const Json &in) { READ(in, due, dice, wheel); }

private:
	const Rules rules;
	const int64_t coins;
	int64_t due = 0;
	int32_t dice = 0, wheel = 0;
};
}
