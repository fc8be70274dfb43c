// The server's answers about the growing gift, and what "Collect all" claims.
#include "GiftSender.h"
#include "GrowthGiftData.h"
#include "client/core/EventCenter.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/Gifts.h"
#include "client/store/BoughtGoods.h"

namespace Rivu {
// The packs are stored before the event, because the window reads them when it redraws.
HANDLE("growth_gift_info", const MsgGrowthGiftInfo &msg)
{
	GrowthGiftData::Apply(msg);
	EventCenter::Trigger("growth_gift_info");
}

GIFT("growth_gift")
{
	using Level = GrowthGiftInfo::Level;
	for(const GrowthGiftInfo::Pack &pack : GrowthGiftData::packs()) {
		for(const Level &level : pack.levels) {
			// Each READY level needs its own request, as the server takes one pack and level at a
			// time.
			if(pack.bought && level.stat == Level::READY)
				NetSender::GrowthGiftGet(pack.packageId, level.levelId);
		}
	}
}

HANDLE("growth_gift_buy", const MsgGrowthGiftInfoBuy &msg)
{
	if(msg.code)
		return;
	// The answer to a purchase holds only a code, so the pack shows as bought once the requested
	// list arrives.
	NetSender::RequestGrowthGifts();
	BoughtGoods::ShowPack();
	EventCenter::Trigger("growth_gift_buy_success");
}

HANDLE("growth_gift_get", const MsgGrowthGiftInfoGet &msg)
{
	if(msg.code)
		return;
	GameReward::ShowReward(BookRewards(msg.items));
	// Likewise, the level becomes CLAIMED through the new list.
	NetSender::RequestGrowthGifts();
}
}
