#pragma once

#include "GrowthFundMessages.h"
#include "client/core/PerPlayer.h"

namespace Rivu {
// The two gifts for a new cannon: one for all players, and one for buyers of the fund.
struct GrowthStep {
	GrowUpItemData free, fund;
};

// Gifts for each new cannon.
struct ActivityGrowthBigGift : Shared {
	// Takes the gifts over, and tells the windows that they have changed.
	static void Apply(const GrowUpUpdate &msg);
	static void SetUnlocked(bool isBought) { isUnlock = isBought; }
	// The state of the free gift for that cannon, -1 without one: for the checks in sandbox/messages.
	static int StateOf(int weaponId);

	// Whether the player has bought the fund.
	static inline PerPlayer<bool, ActivityGrowthBigGift> isUnlock = false;
	static inline PerPlayer<std::vector<GrowthStep>, ActivityGrowthBigGift> steps;
};
}
