// The packs on the shop's last page, and the growth gift, which depends on the player's cannon.
#pragma once

#include "GiftMessages.h"
#include "PerPlayer.h"

namespace Rivu {
struct ShopGiftData : Shared {
	using Package = GiftStore::Package;

	static void Apply(const GiftStore &msg);
	static bool IsUnavailable(const Package &package);
	// The cheapest pack that can be bought only once; null when all are sold.
	static const Package *minPackage();
	static bool allSoldOut() { return !minPackage(); }
	// Whether a free pack can be collected.
	static bool freeGift();
	static int32_t Count() { return int32_t(packages.size()); }

	// The shop hides the page until the server has sent it.
	static inline PerPlayer<bool> isPageKnown = false;
	static inline PerPlayer<std::vector<Package>> packages;
};

struct GrowthGiftData : Shared {
	static void Apply(const GrowthGiftInfo &msg);
	static int32_t Count() { return int32_t(packages.size()); }

	static inline PerPlayer<std::vector<GrowthGiftInfo::Package>> packages;
	// Whether all packs are bought and collected.
	static inline PerPlayer<bool> finished = true;
};
}
