// Results of buying, giving away, selling and using items. A `code` or `reason` other than 0 is a refusal.
#pragma once

#include "client/messages/paid/MsgGiftItem.h"
#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// Most answers only tell whether the request succeeded.
struct BagAnswer {
	int code = 0, gameId = 0;
	int64_t userId = 0;

	void Read(const Json &in)
	{
		READ(in, gameId, userId);
		READ_REQUIRED(in, code);
	}
};
using MsgBagItemBuy = Result<BagAnswer>;
using MsgBagCardUse = Result<BagAnswer>;
using MsgBatteryItemUse = Result<BagAnswer>;
using MsgBagCombine = Result<BagAnswer>;

// The wings from the box, if the server lists them.
struct WingBoxOpened : BagAnswer {
	Rewards reward;
	void Read(const Json &in);
};
using MsgUseWingBox = Result<WingBoxOpened>;

struct ItemsGiven {
	int reason = 0;

	void Read(const Json &in)
	{
		ReadReason(in, reason);
		if(!reason)
			READ_REQUIRED(in, reason);
	}
};
using MsgPresent = Result<ItemsGiven>;

struct CrystalsResolved {
	int reason = 0;
	// Raw crystals.
	int64_t spar = 0;

	void Read(const Json &in)
	{
		READ(in, spar);
		ReadReason(in, reason);
	}
};
using MsgCrystalResolve = Result<CrystalsResolved>;

// The server's payment for sold items, named like the content of a purchase: {"chip": 1000}.
struct ItemsSold : BagAnswer {
	Json gain;
	void Read(const Json &in);
};
using MsgItemFishRecycle = Result<ItemsSold>;

struct LaserBoxOpened : BagAnswer {
	Text boxType;
	Rewards reward;
	void Read(const Json &in);
};
using MsgUserLaserBox = Result<LaserBoxOpened>;

struct RareCannonUpgraded : BagAnswer {
	int rareGunId = 0;

	void Read(const Json &in)
	{
		BagAnswer::Read(in);
		READ(in, rareGunId);
	}
};
using MsgNewBattreryLevelUp = Result<RareCannonUpgraded>;
}
