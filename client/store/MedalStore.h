#pragma once

#include "ShopMessages.h"
#include "client/core/PerPlayer.h"

namespace Rivu {
// Items sold for medals.
class MedalStore : public Shared {
public:
	using Item = StoreConfigFishUpdate::MedalShopItem;

	static void Apply(const StoreConfigFishUpdate &msg);
	// Null for all other products.
	static const Item *GetMedalItem(const Text &prodId);
	static void BookPurchase(const Item &bought);
	// The price in medals is the middle part of the product id.
	static int Price(const Text &prodId);
	// The rewards of the last purchase.
	static const Rewards &PaidRewards() { return paidRewards; }

	static inline PerPlayer<std::vector<Item>, MedalStore> medalShopItems;

private:
	static inline PerPlayer<Rewards> paidRewards;
};
}
