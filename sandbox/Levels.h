#pragma once

#include "Sandbox.h"

namespace Rivu {
// The player's level: what he stakes raises it, and each new one brings coins. "slotsLevel" is noted as the game reads it.
struct Levels {
	// What one takes at least, by what he plays with.
	static constexpr const char *LEAST_NEEDED = "leastNeeded";
	// True when there is a new one.
	static bool Stake(Sandbox &server, int64_t coins);
	// At a fish table one between two feasts brings more than coins.
	static void Celebrate(Sandbox &server);
	// Whoever has come far shoots with more, so his money buys more coins: a tenth for each level above the tenth.
	static int64_t Bought(const Books &books, int64_t coins);
	// So do the free ones, of which one turn brings so many, and at least what the day has noted.
	static constexpr const char *LEAST_FREE_COINS = "leastFreeCoins";
	static int64_t FreeCoins(const Books &books);
	// That he may play with at a slot machine.
	static int64_t HighestBet(const Books &books);
};
}
