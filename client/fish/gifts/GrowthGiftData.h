#pragma once

#include "client/core/PerPlayer.h"
#include "client/messages/GiftMessages.h"

namespace Rivu {
// The growth gift: packs that depend on the player's cannon.
struct GrowthGiftData : Shared {
	static void Apply(const GrowthGiftInfo &msg) { packages = msg.packages; }
	// Whether all packs are bought and collected.
	static bool finished();
	static int32_t Count() { return int32_t(packages.size()); }

	static inline PerPlayer<std::vector<GrowthGiftInfo::Package>, GrowthGiftData> packages;
};
}
