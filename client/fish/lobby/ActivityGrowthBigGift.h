#pragma once

#include "ActivityMessages.h"
#include "PerPlayer.h"

namespace Rivu {
// Gifts for each new cannon level. Buyers of the fund get a second gift per level.
struct ActivityGrowthBigGift : Shared {
	// Also tells the windows that the gifts have changed.
	static void Apply(const GrowUpUpdate &msg);
	static void SetUnlocked(bool isBought) { isUnlock = isBought; }
	// The state of the gift for that cannon, -1 without one: for the checks in sandbox/messages.
	static int StateOf(int32_t weaponId);

	// Whether the player has bought the fund.
	static inline PerPlayer<bool> isUnlock = false;
	// The gifts for all players.
	static inline PerPlayer<std::vector<GrowUpItemData>> gunUpReward;
	// The gifts for buyers of the fund, for the same levels as `gunUpReward`.
	static inline PerPlayer<std::vector<GrowUpItemData>> growUpFundReward;
};
}
