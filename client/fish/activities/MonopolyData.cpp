#include "MonopolyData.h"

#include "EventCenter.h"
#include "GameReward.h"
#include "Gifts.h"
#include "HandlerPlayerProperty.h"
#include "ItemId.h"
#include "NetCenter.h"
#include "NetSender.h"
#include "Reflect.h"
#include "WrappedValue.h"

namespace Rivu {
using Monopoly = MonopolyData;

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
	Monopoly::spinBarValue = info->spinBarValue;
	Monopoly::spinBarTotal = info->spinBarTotal;
	Monopoly::spinLeft = info->spinLeft;
	HandlerPlayerProperty::MarkTold(ItemId::MONOPOLY_DICE, info->drop_count);
	EventCenter::Trigger("evt_monopoly_info", {info});
}

// The page is notified of a refusal, too.
HANDLE("game_monopoly_map", const Json &msg)
{
	auto board = ReadAs<MsgMonopolyMap>(msg);
	if(!board->code) {
		Monopoly::chessIndex = board->pos;
		Monopoly::missionId = board->mission_id;
		Monopoly::finalRewards = board->finalRewards;
		Monopoly::mission_rewards = board->missionRewards;
		Monopoly::pointers = board->pointers;
		Monopoly::transfers = board->transfers;
		Monopoly::rewards = board->rewards;
		Monopoly::finalPos = board->fianlIndex;
		Monopoly::row = board->fianlIndex / Monopoly::col;
		Monopoly::addition = board->addition;
		Monopoly::activityLeftSecond = float(board->activityLeftSeconds);
		HandlerPlayerProperty::MarkTold(ItemId::MONOPOLY_DICE, board->drop_count);
	}
	EventCenter::Trigger("evt_monopoly_map", {board});
}

// The last flag pays a bonus. One window shows the total, after the piece has arrived or the page has closed.
HANDLE("game_monopoly_move", const Json &msg)
{
	auto move = ReadAs<MsgMonopolyMove>(msg);
	if(move->code)
		return EventCenter::Trigger("evt_monopoly_spin_end", {move});
	Monopoly::spin_num = move->spinNum;
	if(Monopoly::missionId > 0 && Monopoly::missionId <= Monopoly::mission_rewards.Size())
		Monopoly::mission_rewards.Set(Monopoly::missionId - 1, move->cur_mission_prize);
	Monopoly::move_list = move->move_list;
	Monopoly::move_rewards = move->move_rewards;

	Rewards won;
	bool hasPassedFlag = false;
	for(const MonopolyRewards &step : move->move_rewards)
		for(const Obj<MonoPolyRewardItem> &item : step)
			if(item->type != MonoPolyRewardItem::RATIO) {
				won.Add({item->itemId, item->itemCount, item->evtId});
				hasPassedFlag |= item->type == MonoPolyRewardItem::MISSION;
			}
	if(hasPassedFlag && Monopoly::IsLastMission())
		for(const Obj<MonoPolyRewardItem> &item : Monopoly::finalRewards)
			won.Add({item->itemId, item->itemCount});
	if(won.Size())
		GameReward::ShowAfter(Monopoly::page, won);
	EventCenter::Trigger("evt_monopoly_spin_end", {move, won.Size() ? Wrap(won) : Variant()});
}

HANDLE("game_monopoly_task_notify", const MsgMonopolyNotifyDailyReward &msg)
{
	if(msg.code)
		return;
	Monopoly::dailyRewardDayUseCount = msg.dayUseCount;
	Monopoly::dailyRewardTotalCount = msg.totalCount;
	Monopoly::alreadyGet = msg.recvFlag;
	if(msg.items.Size())
		Monopoly::dailyRewardItem = msg.items.At(0);
	Monopoly::dailyRewardLeftSeconds = float(msg.leftSeconds);
	Monopoly::dailyTaskId = msg.task_id;
	EventCenter::Trigger("monopoly_notify_daily_reward");
}

GIFT("monopoly_task") { NetSender::SendFishMsg("game", NetSender::OnceOnly("monopoly_task_get")); }

HANDLE("game_monopoly_task_get", const MsgMonopolyGetDailyReward &msg)
{
	if(msg.code)
		return;
	Rewards paid;
	for(const Obj<MonoPolyRewardItem> &item : msg.items) {
		paid.Add({item->itemId, item->itemCount, item->evtId});
		Monopoly::dailyRewardItem = item;
	}
	GameReward::ShowReward(paid);
	Monopoly::alreadyGet = true;
	EventCenter::Trigger("monopoly_get_daily_reward");
}

REFLECT(MonopolyData, Shared)
{
	STATICS(page, row, col, finalPos, pointers, rewards, spinLeft, spinBarValue, spinBarTotal, fishId, chessIndex, missionId, addition,
		activityLeftSecond, spin_num, move_list, IsLastMission);
	STATICS(dailyTaskId, dailyRewardTotalCount, dailyRewardDayUseCount, alreadyGet, dailyRewardLeftSeconds, dailyRewardItem);
}
}
