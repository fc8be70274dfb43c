#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// What the account remembers of free coins.
struct FreeCoinProgress {
	// When the next ones are due.
	int64_t nextGiftTime = 0;
	// How many gifts count towards the die, and towards the wheel.
	int giftsTowardsDice = 0, giftsTowardsWheel = 0;
	SAVED(nextGiftTime, giftsTowardsDice, giftsTowardsWheel);
};

namespace Saved {
	inline const SavedValue<FreeCoinProgress> LOBBY_FREE_COINS{"lobbyFreeCoins"}, HALL_FREE_COINS{"hallFreeCoins"};
}

// Free coins: some after each wait, a die after a few of these, and a wheel after a few more. The lobby and the slots hall
// have their own rules and progress.
class FreeCoinState {
public:
	// The kinds of free coins: plain coins, or coins that a die or a wheel multiplies. Clients know the numbers.
	enum Gift : int { COINS = 1, DICE, WHEEL };
	struct Rules {
		SavedValue<FreeCoinProgress> progress;
		int64_t waitSeconds;
		int giftsForDice, giftsForWheel;
	};

	FreeCoinState(const Account &account, const Rules &rules);
	int64_t SecondsLeft(double now) const;

	// Whether coins, die or wheel can be claimed.
	bool IsAnyReady(double now) const
	{
		return !SecondsLeft(now) || progress.giftsTowardsDice >= rules.giftsForDice || progress.giftsTowardsWheel >= rules.giftsForWheel;
	}

	// The state as clients of both lobbies read it.
	Json ToJson(double now) const;
	// Returns by how much the coins are multiplied; none when it is too early.
	static std::optional<int> Claim(Account &account, const Rules &rules, double now, Gift gift);
	// What a gift pays, as clients read it: `base` times `factor`, and what the VIP level adds.
	static Json PaymentToJson(int64_t base, int factor, int vip = 0, int64_t vipCoins = 0);

private:
	const Rules rules;
	const int64_t coins;
	FreeCoinProgress progress;
};
}
