#pragma once

#include "PayChannel.h"
#include "client/core/PerPlayer.h"
#include "client/core/Raise.h"
#include "client/messages/ShopMessages.h"

namespace Rivu {
struct GameData;

struct PriceChanged {
	static constexpr const char *EVENT = "evt_price_changed";
	Text prodId;
	int price = 0;
};

struct PearlPackBought {
	static constexpr const char *EVENT = "ZHENZHU_BANKRUPT_BUY_SUCCESS";
	Json content;
	int32_t relicId = 0, relicRatio = 0;
};

// The products on sale in both games, and the steps of every purchase: an order, then payment with coupons or through the platform. Its
// window is SlotsStore.
class Store : public Shared {
public:
	using Shelves = StoreConfigFishUpdate;

	static void Apply(const Shelves &msg);
	static void Apply(const GameData &msg);
	// The server has accepted or refused an order; an accepted one is paid next.
	static void DealOrderTransaction(const StoreFishOrderTransaction &reply);
	// The product id of the coupon pack in that row of the table of goods; empty when the store lacks it.
	static Text GetConchProdId(int32_t innerId);
	// The goods of a settled order have come: shows them, then buys what the player wanted the coupons for.
	static void Deliver(const Delivery &delivery);
	// Delivers an order whose message was lost. `gains`: all that came without a message; `areCouponsGone`: some were spent.
	static void DeliverLost(const Json &gains, bool areCouponsGone);
	// Whether free coins can be collected.
	static bool HasFreeCoins() { return goldGift && !goldGift->isHave; }
	// Whether free coins or the free pack can be collected.
	static bool HasGift();
	// The pack for the first purchase, until that was made.
	static bool OffersFirstPack() { return !isPenny; }
	// The pack of the slots hall, which is sold once.
	static bool OffersSlotsPack() { return isSlotsNewStoreGift > 0; }
	// The player has collected the free coins.
	static void BookFreeCoins();
	// The free coins that were collected last.
	static const Rewards &PaidFreeCoins() { return paidFreeCoins; }
	static void MarkFirstPurchase() { isPenny = 1; }
	static void MarkSlotsGiftBought() { isSlotsNewStoreGift = 0; }

	// An empty list from the server keeps the former one.
	static inline PerPlayer<std::vector<Shelves::StoreChip>, Store> chipShopLists;
	static inline PerPlayer<std::vector<Shelves::StoreDiamond>, Store> diamondShopLists;
	static inline PerPlayer<std::vector<Shelves::StoreConch>, Store> conchShopLists;
	static inline PerPlayer<std::vector<Shelves::StoreGift>, Store> giftShopLists;
	static inline PerPlayer<std::optional<GoldGift>, Store> goldGift;
	// The server's numbers, which scripts read, too. See OffersFirstPack and OffersSlotsPack.
	static inline PerPlayer<int32_t, Store> isPenny = 0;
	static inline PerPlayer<int32_t, Store> isSlotsNewStoreGift = 0;

private:
	static void ShowDelivery(const Delivery &delivery);
	static bool IsPaidByPlatform(const Text &prodId);
	// Picks the way to pay by the shop that distributed this client.
	static void ReqSdkBuy(const PayChannel::Order &order);

	static inline PerPlayer<Rewards> paidFreeCoins;
};
}
