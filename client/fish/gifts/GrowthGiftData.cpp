#include "GrowthGiftData.h"

#include "client/core/EventCenter.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/rewards/GameReward.h"
#include "client/store/BoughtGoods.h"
#include "client/store/StoreSender.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
bool GrowthGiftData::IsOver(const GrowthGiftInfo::Pack &pack)
{
	using Level = GrowthGiftInfo::Level;
	return pack.bought && ranges::all_of(pack.levels, [](const Level &level) { return level.stat == Level::COLLECTED; });
}

bool GrowthGiftData::finished() { return ranges::all_of(packs(), &GrowthGiftData::IsOver); }

HANDLE("growth_gift_info", const MsgGrowthGiftInfo &msg)
{
	GrowthGiftData::Apply(msg);
	EventCenter::Trigger("growth_gift_info");
}

HANDLE("growth_gift_buy", const MsgGrowthGiftInfoBuy &msg)
{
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
	GameReward::ShowReward(BookRewards(msg.items));
	NetSender::RequestGrowthGifts();
}

REFLECT(GrowthGiftData, Shared) { STATICS(Count, finished); }
}
