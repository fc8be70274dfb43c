#pragma once

#include "ActivityMessages.h"
#include "PerPlayer.h"

namespace Rivu {
// Gifts for each new level of the cannon; those who buy the fund get a second one.
struct ActivityGrowthBigGift : Shared {
	static int StateOf(int32_t weaponId);

	static inline PerPlayer<bool> isUnlock = false;
	// Both have the same levels.
	static inline PerPlayer<std::vector<GrowUpItemData>> gunUpReward, growUpFundReward;
};
}
