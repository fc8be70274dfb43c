// The shop: what is for sale, and how a purchase goes on.
#pragma once

#include "Delivery.h"
#include "TimeLeft.h"

namespace Rivu {
// Free coins, once in a while.
struct GoldGift {
	int64_t num = 0;
	int32_t isHave = 0;
	// Until the next ones.
	TimeLeft time;
	void Read(const Json &in);
};

struct StoreConfigFishUpdate {
	// For medals.
	struct MedalShopItem {
		Text id, displayName, pic, itemId;
		int32_t innerId = 0;
		int64_t count = 0;
		void Read(const Json &in);
	};
	// For coupons. `innerId` is its row in the table of goods, which tells its price.
	struct StoreChip {
		Text id, pt;
		int32_t innerId = 0, buyTimes = 0;
		// So many purchases bring something on top.
		int32_t prstTimes = 0;
		int64_t finalNum = 0;
		// What a relic adds, as a share.
		float addition = 0;
		void Read(const Json &in);
	};
	using StoreDiamond = StoreChip;
	// Coupons, for money.
	struct StoreConch {
		Text id;
		int32_t innerId = 0, vipPoint = 0;
		// Things that come with them: of the one event, or of the other.
		int32_t hydtNum = 0, dbsNum = 0;
		void Read(const Json &in);
	};
	struct StoreGift {
		Text id;
		int32_t vipPoint = 0;
		// For what has a window of its own: all that it brings.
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
	int32_t code = 0;
	void Read(const Json &in) { DEMAND(in, code); }
};
using MsgStoreGoldGift = Result<StoreGoldGift>;

struct StoreFishOrderTransaction {
	int32_t code = 0;
	Text orderId, prodId;
	// Why not.
	Text errorInfo() const;
	void Read(const Json &in) { READ(in, code, orderId, prodId); }
};
using MsgStoreFishOrderTransaction = Result<StoreFishOrderTransaction>;

struct StoreFishBuy : Delivery {
	int32_t code = 0;
	Text errorInfo() const;
	void Read(const Json &in);
};
using MsgStoreFishBuy = Result<StoreFishBuy>;

// Pushed when the platform has been paid.
struct MsgProductDelivery : Delivery {
	bool isError = false;
	void Read(const Json &msg);
};
}
