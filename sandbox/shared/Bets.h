#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// The bets at slot machines, by what the player has staked so far.
struct Bets {
	static constexpr int64_t LOWEST = 1000, USUAL = 10'000;
	// The last bet, unless the player's coins would soon be gone; else one with which they last for a while.
	static int64_t Affordable(const Account &account, int64_t last);
	// The bet at the machine that was played last, or less if the player can no longer afford it.
	static int64_t LastAffordable(const Account &account);
	// The highest bet up to `limit`, as most machines have it: 1, 2 or 5 with zeros.
	static int64_t HighestUpTo(int64_t limit);
	// Saves the bet with which other machines begin, unless the player usually bets less than the `lowest` bet of this machine.
	static void Remember(Account &account, int64_t bet, int64_t lowest);
};
}
