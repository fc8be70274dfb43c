#pragma once

#include "GrowthGiftMessages.h"
#include "client/core/PerPlayer.h"

namespace Rivu {
// The growth gift: packs that depend on the player's cannon.
struct GrowthGiftData : Shared {
	static void Apply(const GrowthGiftInfo &msg) { packs = msg.packs; }
	// Whether the pack is bought, and all that it pays is claimed.
	static bool IsOver(const GrowthGiftInfo::Pack &pack);
	// Whether all packs are over.
	static bool finished();
	static int Count() { return int(packs.size()); }

	static inline PerPlayer<std::vector<GrowthGiftInfo::Pack>, GrowthGiftData> packs;
};
}
