/*
 * Sends the claims of the pearl rewards, and books and shows what the answers bring. Claim and
 * ClaimFree only send a request; the listeners below wait for the server's answer, pass its items
 * to BookAndShow and then trigger an event on which buttons and windows refresh or close. The paid
 * pack takes another way: its delivery is raised as PearlPackBought, and the listener for that
 * event shows the reward.
 */
#include "PearlGift.h"

#include "PearlSender.h"
#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/core/Listen.h"
#include "client/core/Raise.h"
#include "client/messages/paid/Delivery.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/models/Activity.h"
#include "client/models/PearlGiftData.h"
#include "client/net/CommonSender.h"
#include "client/player/TableSeat.h"
#include "client/rewards/GameReward.h"
#include "client/season/Competitionsetreward.h"
#include "client/tables/Config.h"
#include "client/tables/Items.h"
#include "client/ui/tips/MessageTip.h"

using namespace std;

namespace Rivu {
namespace {
	struct PearlPackBought {
		static constexpr const char *EVENT = "ZHENZHU_BANKRUPT_BUY_SUCCESS";
		Json content;
		int relicId = 0, relicRatio = 0;
	};

	void BookAndShow(const vector<MsgGrowUpRewardItemData> &items)
	{
		Rewards paid;
		for(const MsgGrowUpRewardItemData &item : items) {
			if(Config::GetItemId(item.name) == ItemId::GANGZHU) {
				// The pinball game shows its balls itself.
				NetSender::RequestProPinball();
			}
			else
				paid.Add(BookForOwnShow(Config::GetItemId(item.name), item.count));
		}
		// Balls are left out of `paid`, so a gift of balls alone would open an empty reward window
		// without this check.
		if(paid.Size())
			GameReward::ShowReward(paid);
	}
}

void PearlGift::Claim()
{
	if(const TaskInfo *task = PearlGiftData::DueTask())
		NetSender::FinishPearlTask("game", "peal_present_reward", task->task_id);
}

void PearlGift::ClaimFree(const Text &productId)
{
	NetSender::FinishPearlBkrpFreeGift("game", "peal_present_free_discount_rewards", productId);
}

void PearlGift::ShowItems(Ref<Node> row, const vector<MsgGrowUpRewardItemData> &items)
{
	SeasonRewards rewards;
	for(const MsgGrowUpRewardItemData &item : items) {
		auto reward = New<SeasonReward>();
		reward->name = item.name;
		reward->count = item.count;
		rewards.Add(reward);
	}
	Competitionsetreward::Fill(row, rewards, 0);
}

// The server has sent which activity uses the slot at this table.
LISTEN("xiao_gei_mu_refresh")
{
	// The slot is shared, so the task is requested only when the pearls hold it at a table with
	// drops.
	if(TableSeat::HasDrops() && Activity::lotteryType() == Activity::PEARLS)
		NetSender::RequestPearlTask();
}

LISTEN("ZHENZHU_FINISH_TASK")
{
	const PearlPresentReward &paid = PearlGiftData::msgPearlPresentReward();
	// After a failed claim nothing is booked. The new request replaces the task shown here with
	// the server's state.
	if(!paid.success) {
		MessageTip::ShowText("string_lingqushibai");
		return NetSender::RequestPearlTask();
	}
	BookAndShow(paid.rewards);
	EventCenter::Trigger("ZHENZHU_UPDATE_TASK");
}

// Scripts hear the event, too.
ON_DELIVERY(delivery, "pearl_pack")
{
	// A delivery without an artifact bonus goes on with a default one.
	const MsgArtifactAddition bonus = delivery.artifactAddition.value_or(MsgArtifactAddition());
	Raise(PearlPackBought{.content = delivery.content2, .relicId = bonus.itemId, .relicRatio = bonus.ratio});
}

LISTEN_TO(const PearlPackBought &bought)
{
	GameReward::ShowReward(GetRewardDict(bought.content), MsgArtifactAddition{.itemId = bought.relicId, .ratio = bought.relicRatio});
}

LISTEN("ZHENZHU_BANKRUPT_FREE_SUCCESS")
{
	if(!PearlGiftData::msgPearlBankruptFreeGift().success)
		return MessageTip::ShowText("string_lingqushibai");
	// Books before the event, because the event closes the offer's window and hides its button.
	BookAndShow(PearlGiftData::msgPearlBankruptFreeGift().list);
	EventCenter::Trigger("ZHENZHU_BANKRUPT_FINISH_GIFT");
}
}
