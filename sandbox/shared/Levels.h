#pragma once

#include "sandbox/Sandbox.h"

namespace Rivu {
struct LevelProgress {
	int level = 1;
	// The coins that have to be staked until the next level, and those that this one takes in all.
	int64_t stakesLeft = 0, stakesOfLevel = 0;
	// The highest bet, as a multiple of the lowest one. It never decreases while the player is here.
	int highestMultiple = 0;
	// What the next level was promised to bring.
	Json nextGain = Json::Array();
	SAVED(level, stakesLeft, stakesOfLevel, highestMultiple, nextGain);
};

namespace Saved {
	inline const SavedValue<LevelProgress> LEVEL_PROGRESS{"levelProgress"};
}

// The player's level: stakes raise it, and each new one brings coins.
struct Levels {
	// The coins that a level takes at least. They follow from the player's usual bet.
	static inline const SavedValue<int64_t> LEAST_STAKES_OF_LEVEL{"leastStakesOfLevel"};
	// Free coins do not fall below this amount before the day ends.
	static inline const SavedValue<int64_t> LEAST_FREE_COINS{"leastFreeCoins"};

	// From this level on the daily dash is open: it needs some practice.
	static constexpr int DASH_LEVEL = 10;
	// The highest bets at all machines, as multiples of the lowest one. Each opens with its level, or as soon as the player's coins last
	// for a while with it.
	struct BetStep {
		int level, multiple;
	};
	static constexpr BetStep BET_STEPS[] = {{1, 50}, {5, 100}, {20, 200}, {40, 500}, {70, 1000}, {120, 2000}, {180, 5000}};

	static int LevelOf(const Account &account) { return account.Read(Saved::LEVEL_PROGRESS).level; }
	static bool IsDashOpen(const Account &account) { return LevelOf(account) >= DASH_LEVEL; }
	// True when a new level is reached.
	static bool AddStake(Sandbox &server, int64_t coins);
	// Two levels before a milestone, a level that is reached at a fish table also brings diamonds and skills.
	static void GiveExtras(Sandbox &server);
	// Players of higher levels stake more, so purchases bring more coins: a tenth for each level above the tenth.
	static int64_t WithLevelBonus(const Account &account, int64_t coins);
	// Free coins grow in the same way.
	static int64_t FreeCoins(const Account &account);
	// The highest bet at slot machines.
	static int64_t HighestBet(const Account &account);
};
}
