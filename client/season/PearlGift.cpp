/*
 * Claims the pearl rewards and handles the answers. A claim just sends a request; the result
 * arrives later as an event, whose listener reads the stored message, shows what was paid and
 * tells the views to update. A failed claim shows a message instead.
 */
#include "PearlGift.h"

#include "Config.h"
#include "EventCenter.h"
#include "GameReward.h"
#include "ItemId.h"
#include "Items.h"
#include "Listen.h"
#include "MessageTip.h"
#include "PearlGiftData.h"
#include "SeasonSender.h"

using namespace std;

namespace Rivu {
using Pearls = PearlGiftData;

namespace {
	// Pinball balls are shown by the pinball game.
	void ShowPaid(const vector<MsgGrowUpRewardItemData> &items)
	{
		// Balls are left out of the reward window, so a payment of nothing but balls opens none.
		Rewards paid;
		for(const MsgGrowUpRewardItemData &item : items)
			if(Config::GetItemId(item.name) == ItemId::GANGZHU)
				NetSender::SendBallInkoHeatProInfo(false);
			else
				paid.Add({Config::GetItemId(item.name), item.count});
		if(paid.Size())
			GameReward::ShowReward(paid);
	}
}

void PearlGift::Claim()
{
	// Nothing is sent until the task is full.
	if(Pearls::IsFull())
		NetSender::FinishPearlTask("game", "peal_present_reward", Pearls::msgPearlGiftTaskInfo->taskInfo.task_id);
}

void PearlGift::ClaimFree(const Text &productId)
{
	NetSender::FinishPearlBkrpFreeGift("game", "peal_present_free_discount_rewards", productId);
}

LISTEN("ZHENZHU_FINISH_TASK", Args)
{
	// After a failure the task is requested anew, as the local state may no longer match the
	// server's.
	const PearlPresentReward &got = Pearls::msgPearlPresentReward;
	if(!got.success) {
		MessageTip::ShowText("string_lingqushibai");
		return NetSender::SendFishMsg("game", "notify_peal_task_info");
	}
	// The answer brings the next task. Without one, an empty task replaces the finished one.
	if(Pearls::msgPearlGiftTaskInfo)
		Pearls::msgPearlGiftTaskInfo->taskInfo = got.task_info.value_or(TaskInfo());
	// Pearls still in flight belong to the finished task; with the drop forgotten, their landing
	// can't change the new count.
	Pearls::fishCreatePearl = nullopt;
	ShowPaid(got.rewards);
	EventCenter::Trigger("ZHENZHU_UPDATE_TASK");
}

LISTEN("ZHENZHU_BANKRUPT_BUY_SUCCESS", Args args)
{
	// The event brings the rewards first, then the item's id and the ratio of the addition.
	MsgArtifactAddition more;
	more.itemId = args.At(1).As<int32_t>();
	more.ratio = args.At(2).As<int32_t>();
	GameReward::ShowReward(GetRewardDict(args.At(0).As<Json>()), more);
}

LISTEN("ZHENZHU_BANKRUPT_FREE_SUCCESS", Args)
{
	bool isTaken = Pearls::msgPearlBankruptFreeGift.success;
	if(!isTaken)
		return MessageTip::ShowText("string_lingqushibai");
	ShowPaid(Pearls::msgPearlBankruptFreeGift.list);
	EventCenter::Trigger("ZHENZHU_BANKRUPT_FINISH_GIFT");
}
}
