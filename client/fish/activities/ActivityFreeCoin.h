#pragma once

#include "FreeCoinMessages.h"
#include "client/core/PerPlayer.h"
#include "client/core/TimeLeft.h"
#include "client/luck/FreeCoinBonus.h"

namespace Rivu {
// Free coins: a small amount every hour, more from a die, and most from a wheel.
struct ActivityFreeCoin : Shared {
	static void Apply(const FreeCoinGetInfo &msg);
	// The player has taken coins, or has thrown the die or turned the wheel: books what that has brought.
	static void Apply(const FreeCoinReward &msg);
	// Unlike the server's red dot, also true on the player's first day.
	static bool AreCoinsDue() { return coinSeconds && !*coinSeconds; }
	static int64_t SecondsToCoins() { return coinSeconds ? int64_t(*coinSeconds) : 0; }

	// Until the next free coins; none before the first answer.
	static inline PerPlayer<std::optional<TimeLeft>, ActivityFreeCoin> coinSeconds;
	// The amount of the next free coins.
	static inline PerPlayer<int64_t, ActivityFreeCoin> coinGain = 0;
	// The progress towards the wheel.
	static inline PerPlayer<int32_t, ActivityFreeCoin> rouletteCounter = 0;
	// The progress towards the die.
	static inline PerPlayer<int32_t, ActivityFreeCoin> diceCounter = 0;

	// The last reward: the coins, the die's or the wheel's.
	static inline PerPlayer<FreeCoinBonus, ActivityFreeCoin> bonus;
	// For scripts: the coins of the last reward without the relics' bonus, and that bonus.
	static inline PerPlayer<int64_t, ActivityFreeCoin> gain = 0, artifactChip = 0;

private:
	// Books the coins of the last reward.
	static void SetReward();
};
}
