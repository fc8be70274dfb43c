#pragma once

#include "PackMessages.h"
#include "client/core/PerPlayer.h"

namespace Rivu {
// The packs on the store's last page.
struct ShopGiftData : Shared {
	using Package = ShopPacks::Package;

	static void Apply(const ShopPacks &msg);
	// The cheapest pack that can be bought only once; null when all are sold.
	static const Package *minPackage();
	static bool allSoldOut() { return !minPackage(); }
	// Whether a free pack can be claimed.
	static bool freeGift();
	// The store hides the page until the server has sent it.
	static bool IsPageKnown() { return isPageKnown; }
	static int Count() { return int(packages.size()); }
	// The packs on the shelf of SlotsStore: all but the first, which has a window of its own.
	static std::span<const Package> ShelfPacks() { return std::span(packages()).subspan(packages.empty() ? 0 : 1); }

	static inline PerPlayer<std::vector<Package>, ShopGiftData> packages;

private:
	static inline PerPlayer<bool> isPageKnown = false;
};
}
