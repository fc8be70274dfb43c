#include "ActivityGrowthBigGift.h"

#include "GiftSender.h"
#include "client/core/EventCenter.h"
#include "client/core/Listen.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/Gifts.h"
#include "client/tables/Items.h"
#include "client/tables/Weapons.h"
#include "client/ui/questions/MessageBox.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
void ActivityGrowthBigGift::Apply(const GrowUpUpdate &msg)
{
	steps.clear();
	for(size_t i = 0; i < min(msg.gunUpReward.size(), msg.growUpFundReward.size()); ++i)
		steps.push_back({.free = msg.gunUpReward[i], .fund = msg.growUpFundReward[i]});
	EventCenter::Trigger("evt_grow_up_update");
}

int ActivityGrowthBigGift::StateOf(int32_t weaponId)
{
	auto step = ranges::find(steps(), weaponId, [](const GrowthStep &listed) { return listed.free.weaponId; });
	return step == steps().end() ? -1 : int(step->free.state);
}

LISTEN("evt_buy_grow_up_sucess", Args) { ActivityGrowthBigGift::SetUnlocked(true); }

GIFT("grow_up_fund") { NetSender::GrowthBigGiftGetAll(); }

HANDLE("game_grow_up_fund_list", const MsgGrowUpUpdate &msg)
{
	if(msg.code)
		return MessageBox::ShowText(msg.reason);
	ActivityGrowthBigGift::SetUnlocked(msg.isUnlock == 1);
	ActivityGrowthBigGift::Apply(msg);
}

HANDLE("game_grow_up_fund_get_reward", const MsgGrowUpReward &msg)
{
	if(msg.code)
		return MessageBox::ShowText(msg.reason);

	ActivityGrowthBigGift::Apply(msg);

	Rewards gifts;
	for(const MsgGrowUpRewardItemData &reward : msg.rewardList) {
		int32_t id = Config::GetItemId(reward.name);
		// A new cannon is equipped at once.
		if(Config::CheckPaotai(id))
			NetSender::ChangeWeapon(Config::GetPaotaiId(id));
		gifts.Add(BookForOwnShow(id, reward.count));
	}

	GameReward::ShowReward(gifts);
}

REFLECT(ActivityGrowthBigGift, Shared) { STATICS(isUnlock, StateOf); }
}
