// The store: its goods, and the steps of a purchase. A `code` other than 0 is a refusal.
#pragma once

#include "client/core/TimeLeft.h"
#include "client/messages/paid/Delivery.h"
#include "client/net/MessageReading.h"
#include "engine/core/Map.h"

namespace Rivu {
// Free coins at intervals.
struct GoldGift {
	int64_t num = 0;
	// Whether the player has claimed them.
	bool isHave = false;
	// The time until the next free coins.
	TimeLeft time;
	void Read(const Json &in);
};

struct StoreConfigFishUpdate {
	// Goods for medals.
	struct MedalShopItem {
		Text id, displayName, pic, itemId;
		int innerId = 0;
		int64_t count = 0;
		void Read(const Json &in);
	};

	// Goods for coupons. `innerId` is their row in the table of goods, which has the price.
	struct StoreChip {
		Text id;
		int innerId = 0;
		// Sent by the server, but not used here.
		Text pt{};
		int buyTimes = 0, prstTimes = 0;
		// The coins or diamonds with all bonuses.
		int64_t finalNum = 0;
		// Bonus of a relic, as a share.
		float addition = 0;
		void Read(const Json &in);
	};
	using StoreDiamond = StoreChip;

	// Coupons, for money.
	struct StoreConch {
		Text id;
		int innerId = 0, vipPoint = 0;
		// Event items that come with the coupons. Each event has its own.
		int hydtNum = 0, dbsNum = 0;
		void Read(const Json &in);
	};

	struct StoreGift {
		Text id;
		int vipPoint = 0;
		// The whole content, for goods with a window of their own.
		Rewards items;
		void Read(const Json &in);
	};

	std::vector<MedalShopItem> medalShopList;
	std::vector<StoreChip> chipShopLists;
	std::vector<StoreDiamond> diamondShopLists;
	std::vector<StoreConch> couchShopLists;
	std::vector<StoreGift> giftShopList;
	std::optional<GoldGift> goldGift;
	void Read(const Json &in);
};
using MsgStoreConfigFishUpdate = Result<StoreConfigFishUpdate>;

struct StoreGoldGift {
	int code = 0;
	void Read(const Json &in) { READ_REQUIRED(in, code); }
};
using MsgStoreGoldGift = Result<StoreGoldGift>;

struct StoreFishOrderTransaction {
	enum Refusal { UNKNOWN_GOODS = 2, BOUGHT_BEFORE, NOT_ALLOWED };
	// 0 for success, else mostly a Refusal.
	int code = 0;
	Text orderId, prodId;
	// The present price in coupons, if the server sends it.
	std::optional<int> price;
	// Reason of a refusal.
	Text errorInfo() const;
	void Read(const Json &in) { READ(in, code, orderId, prodId, price); }
};
using MsgStoreFishOrderTransaction = Result<StoreFishOrderTransaction>;

struct StoreFishBuy : Delivery {
	enum Refusal {
		UNKNOWN_GOODS = 1,
		NOT_FOR_EXCHANGE,
		// Medals or coupons, whichever pay for these goods.
		TOO_LITTLE_MONEY,
		BOUGHT_BEFORE = 5,
		NOT_ALLOWED,
		SOLD_OUT_TODAY,
		SOLD_OUT
	};

	// 0 for success, else mostly a Refusal.
	int code = 0;
	Text errorInfo() const;
	void Read(const Json &in);
};
using MsgStoreFishBuy = Result<StoreFishBuy>;

// Pushed after a payment through the platform.
struct MsgProductDelivery : Delivery {
	bool isError = false;
	void Read(const Json &msg);
};

// Extras that come with some goods.
struct MsgShopThemeAddition {
	struct Item {
		int itemId = 0;
		Text itemCount;
	};

	int addition = 0;
	// The extras by the ids of the goods.
	Map<Text, Item> items;
	void Read(const Json &msg);
};
}
