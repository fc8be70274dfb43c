#pragma once

#include "FreeCoinMessages.h"
#include "client/core/PerPlayer.h"
#include "client/core/TimeLeft.h"
#include "client/luck/FreeCoinBonus.h"

namespace Rivu {
// What the player can take, and how far the die and the wheel are.
struct NextFreeCoins {
	// Until the next free coins; none before the first answer.
	std::optional<TimeLeft> coinSeconds;
	// The amount of the next free coins.
	int64_t coinGain = 0;
	// The progress towards the wheel, and towards the die.
	int rouletteCounter = 0, diceCounter = 0;
};

// Free coins: a small amount every hour, more from a die, and most from a wheel.
struct ActivityFreeCoin : Shared {
	static void Apply(const FreeCoinGetInfo &msg);
	// The player has claimed coins, or has thrown the die or turned the wheel: books what that has brought.
	static void Apply(const FreeCoinReward &msg);
	// Unlike the server's red dot, also true on the player's first day.
	static bool AreCoinsDue() { return state.coinSeconds && !*state.coinSeconds; }
	// What a relic has added to the last reward, for scripts.
	static int64_t artifactChip() { return bonus().relic ? bonus().relic->add_chip : 0; }
	static int64_t SecondsToCoins() { return state.coinSeconds ? int64_t(*state.coinSeconds) : 0; }

	static inline PerPlayer<NextFreeCoins, ActivityFreeCoin> state;
	// The last reward: the coins, the die's or the wheel's.
	static inline PerPlayer<FreeCoinBonus, ActivityFreeCoin> bonus;

private:
	// Books the coins of the last reward.
	static void SetReward();
};
}
