#pragma once

#include "ActivityMessages.h"
#include "PerPlayer.h"

namespace Rivu {
// Coins for nothing: some every hour, more by a die, and most by a wheel.
struct ActivityFreeCoin : Shared {
	// Puts the coins that were won into `rewards`.
	static void SetReward();

	// Until they can be taken again, and how far the wheel and the die are.
	static inline PerPlayer<int32_t> coinSeconds = 2000, rouletteCounter = 0, diceCounter = 0;
	static inline PerPlayer<int64_t> coinGain = 0;
	// The lobby does not call for them on his first day.
	static bool AreCoinsDue() { return coinSeconds <= 0; }

	// What was taken last: 1 the coins alone, 2 by a die, 3 by a wheel.
	static inline PerPlayer<int32_t> type = 0;
	static inline PerPlayer<int64_t> gain = 0, vipReward = 0, baseChip = 0;
	static inline PerPlayer<int32_t> vipLevel = 0, factor = 0;
	static inline PerPlayer<Rewards> rewards;
	static inline PerPlayer<std::optional<MsgArtifactAddition>> msgArtifactAddition;
	// On top of the gain.
	static inline PerPlayer<int64_t> artifactChip = 0;
};
}
