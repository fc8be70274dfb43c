// The way into the store, from every button that leads there.
#pragma once

#include "PerPlayer.h"
#include "Texts.h"

namespace NS_SLOTS {
enum class ShopType { CHIP, DIAMOND, CONCH, GIFT, GIFTSCROLL };

// Windows that open one after the other: first what is on offer for this player, then the store. Each offer calls for the next
// one when it closes; once he has taken one, nothing follows.
struct LobbyPopGifts {
	// The store at that page, behind what is on offer unless free coins wait in it.
	static void Open(ShopType type);
	static void InitPopsStore(ShopType type);
	static void PopStoreWindow();
	// He has closed an offer. The next one comes, and none stands before the store for the rest of the day.
	static void Decline();
	static void ClearPops() { pops.clear(); }

	static inline Rivu::PerPlayer<std::deque<Text>> pops;
};
}
