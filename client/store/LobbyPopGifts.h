// The way into the store, from every button that leads there.
#pragma once

#include "PerPlayer.h"
#include "Texts.h"

namespace NS_SLOTS {
enum class ShopType { CHIP, DIAMOND, CONCH, GIFT, GIFTSCROLL };

// Windows that open one after the other: first what is on offer for this player, then the store. Each offer calls for the next
// one when it closes; once he has taken one, nothing follows.
struct LobbyPopGifts {
	// The store at that page, below what is on offer unless free coins wait in it.
	static void Open(ShopType type);
	static void InitPopsStore(ShopType type);
	static void PopStoreWindow();
	// He has closed that offer: what waits comes, and it lies on the store no more today.
	static void Decline(const Text &view);
	static void ClearPops() { pops.clear(); }

	static inline Rivu::PerPlayer<std::deque<Text>> pops;
};
}
