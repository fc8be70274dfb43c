// Opens the store, from every button that leads there.
#pragma once

#include "PerPlayer.h"
#include "Texts.h"

namespace NS_SLOTS {
enum class ShopType { CHIP, DIAMOND, CONCH, GIFT, GIFTSCROLL };

// The windows on the way into the store: an offer for this player, then the store. Closing one window opens the next;
// after a purchase nothing follows.
struct LobbyPopGifts {
	enum Offer { FIRST_PACK, SLOTS_PACK, DEAL };
	using Window = std::variant<Offer, ShopType>;

	// Opens the store at that page, with an offer above it unless free coins can be collected.
	static void OpenStore(ShopType type);
	// Opens the player's offer even if free coins can be collected, and the store after it. `first` comes before all other offers.
	static void OpenOffer(ShopType type, std::optional<Offer> first = {});
	static void InitPopsStore(ShopType type);
	static void PopStoreWindow();
	// Closes an offer: the next window opens, and this offer does not come before the store again today.
	static void Decline(const Text &templateName);
	static void ClearPops() { pops.clear(); }

	// The windows that are still to open: offers, and the store at one of its pages.
	static inline Rivu::PerPlayer<std::deque<Window>, LobbyPopGifts> pops;
};
}

namespace Rivu {
// Both games have this store.
using NS_SLOTS::LobbyPopGifts, NS_SLOTS::ShopType;
}
