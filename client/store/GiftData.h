// The packs on the shop's last page, and the gift that grows with the player's cannon.
#pragma once

#include "GiftMessages.h"
#include "PerPlayer.h"

namespace Rivu {
struct ShopGiftData : Shared {
	using Package = GiftStore::Package;

	static bool IsGone(const Package &package);
	// The cheapest that can be bought only once; none when all are sold.
	static const Package *minPackage();
	static bool allSoldOut() { return !minPackage(); }
	// Something waits that costs nothing.
	static bool freeGift();
	static int32_t Count() { return int32_t(packages.size()); }

	// Until the server has told, the shop has no such page.
	static inline PerPlayer<bool> isKnown = false;
	static inline PerPlayer<std::vector<Package>> packages;
};

struct GrowthGiftData : Shared {
	static int32_t Count() { return int32_t(packages.size()); }

	static inline PerPlayer<std::vector<GrowthGiftInfo::Package>> packages;
	// All is bought and collected.
	static inline PerPlayer<bool> finished = true;
};
}
