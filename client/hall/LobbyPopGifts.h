// The way into the store, from every button that leads there.
#pragma once

#include "Texts.h"

namespace NS_SLOTS {
enum class ShopType { CHIP, DIAMOND, CONCH, GIFT, GIFTSCROLL };

// The windows that open one after the other: each of them calls for the next when it closes.
struct LobbyPopGifts {
	static void InitPopsStore(ShopType type);
	static void PopStoreWindow();
	static void ClearPops() { pops.clear(); }

	static inline std::deque<Text> pops;
	// When the present deal ends, in seconds since 1970.
	static inline int64_t dealEnd = 0;
	static bool IsDealOn();
};
}
