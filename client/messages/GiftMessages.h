// Offers beside the shop: packs, gifts for reaching a level, and help for players who have run out of coins. A `code` other than 0 is a
// refusal.
#pragma once

#include "MsgGiftItem.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// Packs with a limited number of purchases, and packs that are free once a day.
struct GiftStore {
	struct Item {
		// The server's name for it, such as "item:13101".
		Text name;
		int32_t itemId = 0;
		int64_t count = 0;
		// The coins that one card pays at a table, if the item is a card.
		int64_t worth = 0;
	};

	struct Package {
		Text prodId, icon, desc;
		// The key of a further text about the pack.
		Text tips;
		// Sent by the server, but not used here.
		Text value, buyType;
		// The period of the limit on purchases: "life" or "perDay".
		Text limit_type;
		int32_t purchasesLeft = 0;
		int32_t addition = 0, tipsType = 0;
		int64_t chip_count = 0, diamonds = 0;
		// The price in the platform's currency; 0 for a free pack.
		float price = 0;
		std::vector<Item> items;
		bool soldOut = false;
		// End of the offer in seconds of the device's clock; 0 for a permanent pack.
		int64_t endTime = 0;

		bool IsSoldOnce() const { return limit_type == "life"; }
		bool IsDaily() const { return limit_type == "perDay"; }
		void Read(const Json &in);

	private:
		void ReadItems(const Json &in);
	};
	std::vector<Package> packages;
	void Read(const Json &in) { ReadMember(in, "gift_list", packages); }
};
using MsgGiftStore = Result<GiftStore>;

// Rewards under any of the server's names for them. Only filled when the code is 0.
struct GiftReward {
	int32_t code = 0;
	Rewards rewards;
	void Read(const Json &in);
};
using MsgGiftStoreReward = Result<GiftReward>;
using MsgPushGiftReward = Result<GiftReward>;

// The gift for players who allow push messages: coins, then diamonds.
struct PushGiftInfo {
	std::vector<std::vector<int64_t>> rewards;
	void Read(const Json &in);
};
using MsgPushGiftInfo = Result<PushGiftInfo>;

// Packs that are bought once. Their levels are collected one by one, with each better cannon.
struct GrowthGiftInfo {
	struct Level {
		enum Stat : int32_t { CLOSED, READY, COLLECTED };
		int32_t levelId = 0, multiple = 0;
		Stat stat = CLOSED;
		Rewards items;
		void Read(const Json &in);
	};

	struct Pack {
		int32_t packageId = 0, price = 0, value = 0;
		// The key of its name.
		Text packageName;
		bool bought = false;
		std::vector<Level> levels;
		void Read(const Json &in) { READ(in, packageId, price, value, packageName, bought, levels); }
	};
	std::vector<Pack> packs;
	void Read(const Json &in);
};
using MsgGrowthGiftInfo = Result<GrowthGiftInfo>;

struct GrowthGiftBuy {
	int32_t code = 0;
	void Read(const Json &in) { READ(in, code); }
};
using MsgGrowthGiftInfoBuy = Result<GrowthGiftBuy>;

struct GrowthGiftGet {
	int32_t code = 0;
	Rewards items;
	void Read(const Json &in);
};
using MsgGrowthGiftInfoGet = Result<GrowthGiftGet>;

// Better cannons for coupons, for a limited time.
struct WeaponLevelUpInfo {
	struct Info {
		int32_t giftLevelId = 0, gunId = 0, gunLevel = 0;
		int32_t newPrice = 0, oldPrice = 0;
		int32_t rebate = 0, unlockGunLevel = 0;
		Text productId;
		// The end of the offer in seconds since 1970; 0 for an offer that does not run.
		int64_t endTime = 0;
		Rewards rewards;
		void Read(const Json &in);
	};
	std::vector<Info> infos;
	void Read(const Json &in) { ReadMember(in, "info", infos); }
};
using MsgWeaponLevelUpInfo = Result<WeaponLevelUpInfo>;

// Privileges of better cannons, and a pack with one. Passed on unchanged to the window that shows it.
struct MsgWeaponPrivilege : Shared {
	struct Item {
		// Such as "item:13101".
		Text name;
		int64_t itemCount = 0;

		void Read(const Json &in)
		{
			ReadMember(in, "itemId", name);
			ReadMember(in, "count", itemCount);
		}
	};

	std::vector<Text> privilegeUnlocked, privilegelocked, privilegeLoop;
	std::vector<Item> items;
	Text value, prodId;
	int32_t countdown = 0, price = 0;
	void Read(const Json &in);
};

// Two packs of coins, each with a turn at a wheel that multiplies the coins.
struct DoleUpdate {
	struct GiftInfo {
		Text prodId;
		// The price in coupons.
		int32_t price = 0;
		// The most that the wheel multiplies the coins by.
		int32_t maxMultiple = 0;
		int64_t gold = 0;
	};

	int32_t code = 0;
	int64_t endTime = 0;
	// Above 0 when the server wants the offer to be shown.
	int32_t showType = 0;
	// Whether a pack was bought and its turn at the wheel is due.
	bool needLottery = false;
	// The earlier pack and the current one; both are the same without an earlier one.
	GiftInfo gift1, gift2;
	void Read(const Json &in);
};
using MsgDoleUpdate = Result<DoleUpdate>;

struct DoleLottery {
	// The sectors where the wheel stops; -1 for no second turn.
	std::array<int32_t, 2> index{};
	std::array<float, 2> multiple{};
	int64_t goldTotal = 0;
	std::optional<MsgArtifactAddition> artifactAddition;
	void Read(const Json &in);
};
using MsgDoleLottery = Result<DoleLottery>;
}
