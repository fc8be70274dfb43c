#pragma once

#include "sandbox/Sandbox.h"

namespace Rivu {
// The player's level in the form that clients read.
struct LevelProgress {
	int32_t user_level = 1;
	// The coins that have to be staked until the next level.
	int64_t user_level_exp = 0;
	// The coins that this level takes in all.
	int64_t total_exp = 0;
	// The highest bet, as a multiple of the lowest one.
	int32_t max_bet_multiple = 0;
	int32_t max_level = 0;
	// Whether the daily dash is open.
	bool task_system_open = false;
	Json next_level_gain = Json::Array();
	NOTED(user_level, user_level_exp, total_exp, max_bet_multiple, max_level, task_system_open, next_level_gain);
};

// The player's level: stakes raise it, and each new one brings coins.
struct Levels {
	static inline const Note<LevelProgress> PROGRESS{"slotsLevel"};
	// The coins that a level takes at least. They follow from the player's usual bet.
	static inline const Note<int64_t> LEAST_STAKES{"leastNeeded"};
	// The highest bets at all machines, as multiples of the lowest one. Each opens with its level, or as soon as the player's coins last
	// for a while with it.
	struct BetStep {
		int level, multiple;
	};
	static constexpr BetStep BET_STEPS[] = {{1, 50}, {5, 100}, {20, 200}, {40, 500}, {70, 1000}, {120, 2000}, {180, 5000}};
	// Free coins do not fall below this amount before the day ends.
	static inline const Note<int64_t> LEAST_FREE_COINS{"leastFreeCoins"};

	static int LevelOf(const Account &account) { return account.Read(PROGRESS).user_level; }
	static bool IsDashOpen(const Account &account) { return account.Read(PROGRESS).task_system_open; }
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
