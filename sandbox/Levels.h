#pragma once

#include "Sandbox.h"

namespace Rivu {
// The player's level: stakes raise it, and each new one brings coins. The note "slotsLevel" has the form that clients read.
struct Levels {
	// The note with the least stakes that a level takes, by the player's usual bet.
	static constexpr const char *LEAST_NEEDED = "leastNeeded";
	// True when a new level is reached.
	static bool AddStake(Sandbox &server, int64_t coins);
	// At a fish table a level between two feasts brings more than coins.
	static void GiveExtras(Sandbox &server);
	// Players of higher levels stake more, so purchases bring more coins: a tenth for each level above the tenth.
	static int64_t RaisePurchase(const Account &account, int64_t coins);
	// The note with the day's least amount of free coins, which grow in the same way.
	static constexpr const char *LEAST_FREE_COINS = "leastFreeCoins";
	static int64_t FreeCoins(const Account &account);
	// The highest bet at slot machines.
	static int64_t HighestBet(const Account &account);
};
}
