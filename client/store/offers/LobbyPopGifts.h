// Opens the store, from every button that leads there.
#pragma once

#include "client/core/PerPlayer.h"
#include "engine/core/Texts.h"

namespace NS_SLOTS {
enum class ShopType { CHIP, DIAMOND, CONCH, GIFT, GIFTSCROLL };

// The store, and an offer for this player, if there is one. Of the windows that wait in `pops`, closing one opens the next; after a
// purchase nothing follows.
struct LobbyPopGifts {
	enum Offer { FIRST_PACK, SLOTS_PACK, DEAL };
	using Window = std::variant<Offer, ShopType>;

	// Opens the store at that page, with an offer above it unless free coins can be claimed.
	static void OpenStore(ShopType type);
	// Opens the offer, even if free coins can be claimed, and the store only when the player declines. `first` comes before all other
	// offers.
	static void OpenOffer(ShopType type, std::optional<Offer> first = {});
	// Queues the offers for this player, and that page of the store.
	static void InitPopsStore(ShopType type);
	static void PopStoreWindow();
	// Closes an offer: the next window opens, and this offer does not come before the store again today.
	static void Decline(const Text &templateName);
	static void ClearPops() { pops.clear(); }

	// The windows that are still to open: offers, and the store at one of its pages.
	static inline Rivu::PerPlayer<std::deque<Window>, LobbyPopGifts> pops;

private:
	static void QueueOffers();
};
}

namespace Rivu {
// Both games have this store.
using NS_SLOTS::LobbyPopGifts, NS_SLOTS::ShopType;
}
