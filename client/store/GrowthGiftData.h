#pragma once

#include "GiftMessages.h"
#include "PerPlayer.h"

namespace Rivu {
// The growth gift: packs that depend on the player's cannon. Others only read its values.
struct GrowthGiftData : Shared {
	static void Apply(const GrowthGiftInfo &msg);
	static int32_t Count() { return int32_t(packages.size()); }

	static inline PerPlayer<std::vector<GrowthGiftInfo::Package>, GrowthGiftData> packages;
	// Whether all packs are bought and collected.
	static inline PerPlayer<bool, GrowthGiftData> finished = true;
};
}
