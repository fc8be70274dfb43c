#pragma once

#include "ShopMessages.h"
#include "client/core/PerPlayer.h"

namespace Rivu {
struct GameData;

// The products on sale in both games. Their window is SlotsStore. Payments.cpp has the way to pay, DeliveredGoods.cpp
// what follows.
class Store : public Shared {
public:
	static void Apply(const StoreConfigFishUpdate &msg);
	static void Apply(const GameData &msg);
	// The product id of the coupon pack in that row of the table of goods; empty when the store lacks it.
	static Text GetConchProdId(int innerId);
	// A pack with a window of its own; null when the store lacks it.
	static const StoreConfigFishUpdate::StoreGift *FindGift(const Text &prodId);
	// Whether free coins can be claimed.
	static bool HasFreeCoins() { return goldGift && !goldGift->isHave; }
	// Whether free coins or the free pack can be claimed.
	static bool HasGift();
	// The pack for the first purchase, until that was made.
	static bool OffersFirstPack() { return !isPenny; }
	// The pack of the slots hall, which is sold once.
	static bool OffersSlotsPack() { return isSlotsNewStoreGift > 0; }
	// The player has claimed the free coins.
	static void BookFreeCoins();
	// The free coins that were claimed last.
	static const Rewards &PaidFreeCoins() { return paidFreeCoins; }
	static void MarkFirstPurchase() { isPenny = 1; }
	static void MarkSlotsGiftBought() { isSlotsNewStoreGift = 0; }

	// An empty list from the server keeps the former one.
	struct Shelves {
		std::vector<StoreConfigFishUpdate::StoreChip> chipShopLists;
		std::vector<StoreConfigFishUpdate::StoreDiamond> diamondShopLists;
		std::vector<StoreConfigFishUpdate::StoreConch> conchShopLists;
		std::vector<StoreConfigFishUpdate::StoreGift> giftShopLists;
	};
	static inline PerPlayer<Shelves, Store> shelves;
	static inline PerPlayer<std::optional<GoldGift>, Store> goldGift;
	// The server's numbers, which scripts read, too. See OffersFirstPack and OffersSlotsPack.
	static inline PerPlayer<int, Store> isPenny = 0;
	static inline PerPlayer<int, Store> isSlotsNewStoreGift = 0;

private:
	static inline PerPlayer<Rewards> paidFreeCoins;
};
}
