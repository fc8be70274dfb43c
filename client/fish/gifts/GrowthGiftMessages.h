// The growing gift: packs for coupons that pay again with each better cannon. A `code` other than 0 is a refusal.
#pragma once

#include "client/core/RewardState.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// Packs that are bought once. Their levels are claimed one by one, with each better cannon.
struct GrowthGiftInfo {
	struct Level {
		using Stat = RewardState;
		using enum RewardState;
		int levelId = 0, multiple = 0;
		Stat stat = CLOSED;
		Rewards items;
		void Read(const Json &in);
	};

	struct Pack {
		int packageId = 0, price = 0, value = 0;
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
	int code = 0;
	void Read(const Json &in) { READ(in, code); }
};
using MsgGrowthGiftInfoBuy = Result<GrowthGiftBuy>;

struct GrowthGiftGet {
	int code = 0;
	Rewards items;
	void Read(const Json &in);
};
using MsgGrowthGiftInfoGet = Result<GrowthGiftGet>;
}
