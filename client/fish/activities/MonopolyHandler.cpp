// What a throw of the dice game and its task of the day pay. The page in Lua shows it.
#include "ActivitySender.h"
#include "MonopolyData.h"
#include "client/core/EventCenter.h"
#include "client/core/Raise.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/Gifts.h"

namespace Rivu {
MESSAGE(MsgMonopolyMove, "game_monopoly_move")

namespace {
	// For the script of the page.
	struct PieceMoved {
		static constexpr const char *EVENT = "evt_monopoly_spin_end";
		Obj<MsgMonopolyMove> move;
		// The rewards that the page shows at the end; null after a refusal or without a reward.
		Obj<WrappedValue<Rewards>> rewards = {};
	};

	// The player already has the reward; the wallet shows it when its effect has landed, by the `evtId` that is noted in it.
	MsgGiftItem BookReward(MonoPolyRewardItem &reward)
	{
		const MsgGiftItem booked = BookForOwnShow(reward.itemId, reward.itemCount);
		reward.evtId = booked._evtId.HoldId();
		return booked;
	}

	// Books what the piece has collected on its way. The last flag pays the final rewards, too.
	Rewards BookRewardsOf(const MsgMonopolyMove &move)
	{
		Rewards rewards;
		bool hasPassedFlag = false;
		for(const MonopolyRewards &step : move.move_rewards) {
			for(const Obj<MonoPolyRewardItem> &item : step) {
				if(item->type != MonoPolyRewardItem::RATIO) {
					rewards.Add(BookReward(*item));
					hasPassedFlag |= item->type == MonoPolyRewardItem::MISSION;
				}
			}
		}

		if(hasPassedFlag && MonopolyData::IsLastMission()) {
			for(const Obj<MonoPolyRewardItem> &item : MonopolyData::board().finalRewards)
				rewards.Add(BookForOwnShow(item->itemId, item->itemCount));
		}
		return rewards;
	}
}

HANDLE("game_monopoly_move", const Json &msg)
{
	auto move = ReadAs<MsgMonopolyMove>(msg);
	if(move->code)
		return Raise(PieceMoved{.move = move});
	MonopolyData::Apply(*move);

	PieceMoved moved{.move = move};
	if(const Rewards rewards = BookRewardsOf(*move); rewards.Size()) {
		// One window shows the total, after the piece has arrived or the page has closed.
		GameReward::ShowAfter(MonopolyData::page, rewards);
		moved.rewards = New<WrappedValue<Rewards>>(rewards);
	}
	Raise(moved);
}

GIFT("monopoly_task") { NetSender::ClaimMonopolyTaskReward(); }

HANDLE("game_monopoly_task_get", const MsgMonopolyGetDailyReward &msg)
{
	if(msg.code)
		return;
	Rewards paid;
	for(const Obj<MonoPolyRewardItem> &item : msg.items)
		paid.Add(BookReward(*item));
	GameReward::ShowReward(paid);
	MonopolyData::Apply(msg);
	EventCenter::Trigger("monopoly_get_daily_reward");
}
}
