#pragma once

#include "client/core/Moment.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// Better cannons for coupons, for a limited time.
struct CannonOffers {
	struct Info {
		int giftLevelId = 0, gunId = 0, gunLevel = 0;
		int newPrice = 0, oldPrice = 0;
		int rebate = 0, unlockGunLevel = 0;
		Text productId;
		// None for an offer that does not run.
		Moment endTime = Moment::NONE;
		Rewards rewards;
		void Read(const Json &in);
	};
	std::vector<Info> offers;
	void Read(const Json &in) { ReadMember(in, "info", offers); }
};
using MsgWeaponLevelUpInfo = Result<CannonOffers>;
}
