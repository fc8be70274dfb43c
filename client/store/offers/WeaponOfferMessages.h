// Offers of better cannons, and what these bring.
#pragma once

#include "client/messages/paid/MsgGiftItem.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// Better cannons for coupons, for a limited time.
struct CannonOffers {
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
	std::vector<Info> offers;
	void Read(const Json &in) { ReadMember(in, "info", offers); }
};
using MsgWeaponLevelUpInfo = Result<CannonOffers>;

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
}
