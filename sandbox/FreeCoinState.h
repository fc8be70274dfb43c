#pragma once

#include "Account.h"

namespace Rivu {
// Free coins: some after each wait, a die after a few of these, and a wheel after a few more. The lobby and the slots hall
// have one state each, under the name of its note.
class FreeCoinState {
public:
	struct Rules {
		const char *note;
		int64_t wait;
		int diceAfter, wheelAfter;
	};

	FreeCoinState(const Account &account, const Rules &rules);
	int64_t SecondsLeft(double now) const;
	// Whether coins, die or wheel can be taken.
	bool IsAnyReady(double now) const { return !SecondsLeft(now) || dice >= rules.diceAfter || wheel >= rules.wheelAfter; }
	// The state as clients of both lobbies read it.
	Json ToJson(double now) const;
	// The factor for the coins; 0 when it is too early. `way` is 1 for coins alone, 2 for a die, 3 for a wheel.
	int Claim(Account &account, double now, int way);
	void Read(const Json &in) { READ(in, due, dice, wheel); }

private:
	const Rules rules;
	const int64_t coins;
	int64_t due = 0;
	int32_t dice = 0, wheel = 0;
};
}
