// Opens the store, from every button that leads there.
#pragma once

#include "PerPlayer.h"
#include "Texts.h"

namespace NS_SLOTS {
enum class ShopType { CHIP, DIAMOND, CONCH, GIFT, GIFTSCROLL };

// The windows on the way into the store: an offer for this player, then the store. Closing one window opens the next;
// after a purchase nothing follows.
struct LobbyPopGifts {
	// Opens the store at that page, with an offer above it unless free coins can be collected.
	static void OpenStore(ShopType type);
	static void InitPopsStore(ShopType type);
	static void PopStoreWindow();
	// Closes an offer: the next window opens, and this offer does not come before the store again today.
	static void Decline(const Text &view);
	static void PutFirst(const Text &pop) { pops.push_front(pop); }
	static void ClearPops() { pops.clear(); }

	// The windows that are still to open, by the names of offers and of the store's pages.
	static inline Rivu::PerPlayer<std::deque<Text>> pops;
};
}
