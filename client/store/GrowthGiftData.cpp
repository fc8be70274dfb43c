/*
 * Keeps the growth gift's packs as the server last sent them, and handles purchases and rewards.
 * Successful answers request the list again instead of changing it here.
 */
#include "GrowthGiftData.h"

#include "BoughtGoods.h"
#include "EventCenter.h"
#include "GameReward.h"
#include "NetCenter.h"
#include "Reflect.h"
#include "StoreSender.h"

namespace Rivu {
void GrowthGiftData::Apply(const GrowthGiftInfo &msg)
{
	packages = msg.packages;
	finished = msg.IsFinished();
}

HANDLE("growth_gift_info", const MsgGrowthGiftInfo &msg)
{
	GrowthGiftData::Apply(msg);
	EventCenter::Trigger("growth_gift_info");
}

HANDLE("growth_gift_buy", const MsgGrowthGiftInfoBuy &msg)
{
	// A code other than 0 ends it here: no new request, window or event.
	if(msg.code)
		return;
	NetSender::RequestGrowthGifts();
	BoughtGoods::ShowPack();
	EventCenter::Trigger("growth_gift_buy_success");
}

HANDLE("growth_gift_get", const MsgGrowthGiftInfoGet &msg)
{
	if(msg.code)
		return;
	// What BookRewards returns is what gets shown.
	GameReward::ShowReward(BookRewards(msg.items));
	NetSender::RequestGrowthGifts();
}

REFLECT(GrowthGiftData, Shared) { STATICS(Count, finished); }
}
