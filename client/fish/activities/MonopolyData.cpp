#include "MonopolyData.h"

#include "ActivitySender.h"
#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/core/Raise.h"
#include "client/core/WrappedValue.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/Gifts.h"
#include "client/wallet/GainLedger.h"
#include "engine/reflect/Reflect.h"

namespace Rivu {
MESSAGE(MsgMonopolyInfo, "game_notify_monopoly_info")
MESSAGE(MsgMonopolyMap, "game_monopoly_map")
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

void MonopolyData::Apply(const MsgMonopolyInfo &msg)
{
	dice = MonopolyDice{.spinLeft = msg.spinLeft, .spinBarValue = msg.spinBarValue, .spinBarTotal = msg.spinBarTotal};
}

void MonopolyData::Apply(const MsgMonopolyMap &msg)
{
	board.row = msg.fianlIndex / board.col;
	board.finalPos = msg.fianlIndex;
	board.pointers = msg.pointers;
	board.rewards = msg.rewards;
	board.chessIndex = msg.pos;
	board.missionId = msg.mission_id;
	board.mission_rewards = msg.missionRewards;
	board.finalRewards = msg.finalRewards;
	board.addition = msg.addition;
	board.activityLeftSecond = TimeLeft(msg.activityLeftSeconds);
}

void MonopolyData::Apply(const MsgMonopolyMove &msg)
{
	lastThrow = MonopolyThrow{.spin_num = msg.spinNum, .move_list = msg.move_list};
	if(board.missionId > 0 && board.missionId <= board.mission_rewards.Size())
		board.mission_rewards.Set(board.missionId - 1, msg.cur_mission_prize);
}

void MonopolyData::Apply(const MonopolyNotifyDailyReward &msg)
{
	dailyTask.taskId = msg.task_id;
	dailyTask.totalCount = msg.totalCount;
	dailyTask.dayUseCount = msg.dayUseCount;
	dailyTask.alreadyGet = msg.recvFlag;
	dailyTask.leftSeconds = TimeLeft(msg.leftSeconds);
	if(msg.items.Size())
		dailyTask.item = msg.items.At(0);
}

void MonopolyData::Apply(const MonopolyGetDailyReward &msg)
{
	dailyTask.alreadyGet = true;
	if(msg.items.Size())
		dailyTask.item = msg.items.At(msg.items.Size() - 1);
}

HANDLE("game_notify_monopoly_info", const Json &msg)
{
	auto info = ReadAs<MsgMonopolyInfo>(msg);
	MonopolyData::Apply(*info);
	GainLedger::MarkSeen(ItemId::MONOPOLY_DICE, info->drop_count);
	EventCenter::Trigger("evt_monopoly_info", {info});
}

HANDLE("game_monopoly_map", const Json &msg)
{
	auto board = ReadAs<MsgMonopolyMap>(msg);
	if(!board->code) {
		MonopolyData::Apply(*board);
		GainLedger::MarkSeen(ItemId::MONOPOLY_DICE, board->drop_count);
	}

	// The page is notified of a refusal, too.
	EventCenter::Trigger("evt_monopoly_map", {board});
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

HANDLE("game_monopoly_task_notify", const MsgMonopolyNotifyDailyReward &msg)
{
	if(msg.code)
		return;
	MonopolyData::Apply(msg);
	EventCenter::Trigger("monopoly_notify_daily_reward");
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

REFLECT(MonopolyData, Shared)
{
	STATICS(page, fishId, IsLastMission);

	AddStatic("row", &Writable(MonopolyData::board).row);
	AddStatic("col", &Writable(MonopolyData::board).col);
	AddStatic("finalPos", &Writable(MonopolyData::board).finalPos);
	AddStatic("pointers", &Writable(MonopolyData::board).pointers);
	AddStatic("rewards", &Writable(MonopolyData::board).rewards);
	AddStatic("chessIndex", &Writable(MonopolyData::board).chessIndex);
	AddStatic("missionId", &Writable(MonopolyData::board).missionId);
	AddStatic("addition", &Writable(MonopolyData::board).addition);
	AddStatic("activityLeftSecond", +[] { return int64_t(MonopolyData::board().activityLeftSecond); });

	AddStatic("spinLeft", &Writable(MonopolyData::dice).spinLeft);
	AddStatic("spinBarValue", &Writable(MonopolyData::dice).spinBarValue);
	AddStatic("spinBarTotal", &Writable(MonopolyData::dice).spinBarTotal);

	AddStatic("spin_num", &Writable(MonopolyData::lastThrow).spin_num);
	AddStatic("move_list", &Writable(MonopolyData::lastThrow).move_list);

	AddStatic("dailyTaskId", &Writable(MonopolyData::dailyTask).taskId);
	AddStatic("dailyRewardTotalCount", &Writable(MonopolyData::dailyTask).totalCount);
	AddStatic("dailyRewardDayUseCount", &Writable(MonopolyData::dailyTask).dayUseCount);
	AddStatic("alreadyGet", &Writable(MonopolyData::dailyTask).alreadyGet);
	AddStatic("dailyRewardLeftSeconds", +[] { return int64_t(MonopolyData::dailyTask().leftSeconds); });
	AddStatic("dailyRewardItem", &Writable(MonopolyData::dailyTask).item);
}
}
