#pragma once

#include "ActivityMessages.h"
#include "OnePlayer.h"

namespace Rivu {
// Gifts for each new level of the cannon; those who buy the fund get a second one.
struct ActivityGrowthBigGift : Shared {
	static int StateOf(int32_t weaponId);

	static inline OnePlayer<bool> isUnlock = false;
	// Both have the same levels.
	static inline OnePlayer<std::vector<GrowUpItemData>> gunUpReward, growUpFundReward;
};
}
