#include "MonopolyData.h"

#include "Carried.h"
#include "EventCenter.h"
#include "GameReward.h"
#include "NetCenter.h"
#include "Reflect.h"

namespace Rivu {
using Data = MonopolyData;

MESSAGE(MsgMonopolyInfo, "game_notify_monopoly_info")
MESSAGE(MsgMonopolyMap, "game_monopoly_map")
MESSAGE(MsgMonopolyMove, "game_monopoly_move")

namespace {
	template <class M> Obj<M> ReadAs(const Json &msg)
	{
		Obj<M> read = New<M>();
		read->Read(msg);
		return read;
	}
}

HANDLE("game_notify_monopoly_info", const Json &msg)
{
	auto info = ReadAs<MsgMonopolyInfo>(msg);
	Data::spinBarValue = info->spinBarValue;
	Data::spinBarTotal = info->spinBarTotal;
	Data::spinLeft = info->spinLeft;
	EventCenter::Trigger("evt_monopoly_info", {info});
}

// The page hears of a refusal, too.
HANDLE("game_monopoly_map", const Json &msg)
{
	auto board = ReadAs<MsgMonopolyMap>(msg);
	if(!board->code) {
		Data::chessIndex = board->pos;
		Data::missionId = board->mission_id;
		Data::finalRewards = board->finalRewards;
		Data::mission_rewards = board->missionRewards;
		Data::pointers = board->pointers;
		Data::transfers = board->transfers;
		Data::rewards = board->rewards;
		Data::finalPos = board->fianlIndex;
		Data::row = board->fianlIndex / Data::col;
		Data::addition = board->addition;
		Data::activityLeftSecond = float(board->activityLeftSeconds);
	}
	EventCenter::Trigger("evt_monopoly_map", {board});
}

// The last flag pays on top. What the page has not shown when it goes is told then.
HANDLE("game_monopoly_move", const Json &msg)
{
	auto move = ReadAs<MsgMonopolyMove>(msg);
	if(move->code)
		return EventCenter::Trigger("evt_monopoly_spin_end", {move});
	Data::spin_num = move->spinNum;
	if(Data::missionId > 0 && Data::missionId <= Data::mission_rewards.Size())
		Data::mission_rewards.Set(Data::missionId - 1, move->cur_mission_prize);
	Data::move_list = move->move_list;
	Data::move_rewards = move->move_rewards;

	Rewards won, flags;
	for(const MonopolyRewards &step : move->move_rewards)
		for(const Obj<MonoPolyRewardItem> &item : step)
			if(item->type != MonoPolyRewardItem::RATIO)
				(item->type == MonoPolyRewardItem::MISSION ? flags : won).Add({item->itemId, item->itemCount, item->evtId});
	if(flags.Size() && Data::IsLastMission())
		for(const Obj<MonoPolyRewardItem> &item : Data::finalRewards)
			flags.Add({item->itemId, item->itemCount});
	for(const MsgGiftItem &item : flags)
		won.Add(item);
	if(won.Size())
		GameReward::ShowAfter(Data::page, won);
	EventCenter::Trigger("evt_monopoly_spin_end", {move, flags.Size() ? Carry(flags) : Box()});
}

HANDLE("game_monopoly_task_notify", const MsgMonopolyNotifyDailyReward &msg)
{
	if(msg.code)
		return;
	Data::dailyRewardDayUseCount = msg.dayUseCount;
	Data::dailyRewardTotalCount = msg.totalCount;
	Data::alreadyGet = msg.recvFlag;
	if(msg.items.Size())
		Data::dailyRewardItem = msg.items.At(0);
	Data::dailyRewardLeftSeconds = float(msg.leftSeconds);
	Data::dailyTaskId = msg.task_id;
	EventCenter::Trigger("monopoly_notify_daily_reward");
}

HANDLE("game_monopoly_task_get", const MsgMonopolyGetDailyReward &msg)
{
	if(msg.code)
		return;
	Rewards paid;
	for(const Obj<MonoPolyRewardItem> &item : msg.items) {
		paid.Add({item->itemId, item->itemCount, item->evtId});
		Data::dailyRewardItem = item;
	}
	GameReward::ShowReward(paid);
	Data::alreadyGet = true;
	EventCenter::Trigger("monopoly_get_daily_reward");
}

REFLECT(MonopolyData, Shared)
{
	STATICS(page, row, col, finalPos, pointers, rewards, spinLeft, spinBarValue, spinBarTotal, fishId, chessIndex, missionId, addition, activityLeftSecond, spin_num,
		move_list, IsLastMission);
	STATICS(dailyTaskId, dailyRewardTotalCount, dailyRewardDayUseCount, alreadyGet, dailyRewardLeftSeconds, dailyRewardItem);
}
}
