// What is for sale, and the road of every purchase: an order, then coupons for it or the platform's payment.
#pragma once

#include "PerPlayer.h"
#include "ShopMessages.h"

namespace Rivu {
// Every purchase for money or coupons, in both games. Its window is SlotsStore.
class Store : public Shared {
public:
	using Shelves = StoreConfigFishUpdate;

	// The server takes the order: now it has to be paid.
	static void DealOrderTransaction(const StoreFishOrderTransaction &reply);
	// The coupons of that row of the table of goods; empty when the shelf has none.
	static Text GetConchProdId(int32_t innerId);
	// Goods have come.
	static void Bring(const Delivery &got);
	// The same when their message was lost, with all that the player has more than he knows of. False when no order was paid.
	static void BringUnanswered(const Json &come, bool areCouponsGone);

	// A shelf that comes empty stays as it was.
	static inline PerPlayer<std::vector<Shelves::StoreChip>> chipShopLists;
	static inline PerPlayer<std::vector<Shelves::StoreDiamond>> diamondShopLists;
	static inline PerPlayer<std::vector<Shelves::StoreConch>> conchShopLists;
	static inline PerPlayer<std::vector<Shelves::StoreGift>> giftShopLists;
	static inline PerPlayer<std::optional<GoldGift>> goldGift;
	// Free coins or the free pack.
	static bool HasGift();
	// The pack for the first purchase is offered while this is 0, that of the slots hall while this is 1.
	static inline PerPlayer<int32_t> isPenny = 0, isSlotsNewStoreGift = 0;

private:
	static bool IsPaidByPlatform(const Text &prodId);
};

// Coupons first: buys a pack of them when there are too few for something, and that thing when the pack has come.
class StoreEx : public Shared {
public:
	// The count is a text for the question; the name may be a text's key. What is no product has a `buy` of its own.
	static void Buy(const Text &targetProdId, const Text &targetProdCount, const Text &targetProdName, float needCoupon, const Callback<void()> &buy = nullptr);
	// The server has taken an order, or refused it and gives it no number.
	static void OnOrder(const Text &prodId, const Text &orderId);
	// Only the very pack that was ordered for it brings the thing.
	static void OnDelivery(const Text &prodId, const Text &orderId);
	static bool IsOnTheWay(const Text &prodId, const Text &orderId) { return !currentOrderId.empty() && prodId == currCouponProdId && orderId == currentOrderId; }
	static void Reset();

	// Ordered for him, and what he wanted; empty while nothing waits.
	static inline PerPlayer<Text> currCouponProdId, currentOrderId, currTargetProdId;

private:
	static void Order(const Text &couponProdId, const Text &targetProdId, const Callback<void()> &buy);

	static inline PerPlayer<Callback<void()>> buyTarget;
};

// Things for medals. It takes the replies that are meant for it before the store does.
class MedalStore : public Shared {
public:
	using Item = StoreConfigFishUpdate::MedalShopItem;

	// None for anything else.
	static const Item *GetMedalItem(const Text &prodId);
	// The medals that it costs stand in the middle of its number.
	static int32_t Price(const Text &prodId);

	static inline PerPlayer<std::vector<Item>> medalShopItems;
};
}
