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

	// What the piece has collected on its way. The last flag pays the final rewards, too.
	Rewards RewardsOf(const MsgMonopolyMove &move)
	{
		Rewards won;
		bool hasPassedFlag = false;
		for(const MonopolyRewards &step : move.move_rewards) {
			for(const Obj<MonoPolyRewardItem> &item : step) {
				if(item->type != MonoPolyRewardItem::RATIO) {
					won.Add({item->itemId, item->itemCount, item->evtId});
					hasPassedFlag |= item->type == MonoPolyRewardItem::MISSION;
				}
			}
		}
		if(hasPassedFlag && MonopolyData::IsLastMission())
			for(const Obj<MonoPolyRewardItem> &item : MonopolyData::finalRewards)
				won.Add({item->itemId, item->itemCount});
		return won;
	}
}

HANDLE("game_notify_monopoly_info", const Json &msg)
{
	auto info = ReadAs<MsgMonopolyInfo>(msg);
	MonopolyData::spinBarValue = info->spinBarValue;
	MonopolyData::spinBarTotal = info->spinBarTotal;
	MonopolyData::spinLeft = info->spinLeft;
	HandlerPlayerProperty::MarkTold(ItemId::MONOPOLY_DICE, info->drop_count);
	EventCenter::Trigger("evt_monopoly_info", {info});
}

// The page is notified of a refusal, too.
HANDLE("game_monopoly_map", const Json &msg)
{
	auto board = ReadAs<MsgMonopolyMap>(msg);
	if(!board->code) {
		MonopolyData::chessIndex = board->pos;
		MonopolyData::missionId = board->mission_id;
		MonopolyData::finalRewards = board->finalRewards;
		MonopolyData::mission_rewards = board->missionRewards;
		MonopolyData::pointers = board->pointers;
		MonopolyData::transfers = board->transfers;
		MonopolyData::rewards = board->rewards;
		MonopolyData::finalPos = board->fianlIndex;
		MonopolyData::row = board->fianlIndex / MonopolyData::col;
		MonopolyData::addition = board->addition;
		MonopolyData::activityLeftSecond = float(board->activityLeftSeconds);
		HandlerPlayerProperty::MarkTold(ItemId::MONOPOLY_DICE, board->drop_count);
	}

	EventCenter::Trigger("evt_monopoly_map", {board});
}

// One window shows the total, after the piece has arrived or the page has closed.
HANDLE("game_monopoly_move", const Json &msg)
{
	auto move = ReadAs<MsgMonopolyMove>(msg);
	if(move->code)
		return EventCenter::Trigger("evt_monopoly_spin_end", {move});
	MonopolyData::spin_num = move->spinNum;
	if(MonopolyData::missionId > 0 && MonopolyData::missionId <= MonopolyData::mission_rewards.Size())
		MonopolyData::mission_rewards.Set(MonopolyData::missionId - 1, move->cur_mission_prize);
	MonopolyData::move_list = move->move_list;
	MonopolyData::move_rewards = move->move_rewards;

	const Rewards won = RewardsOf(*move);
	if(won.Size())
		GameReward::ShowAfter(MonopolyData::page, won);
	EventCenter::Trigger("evt_monopoly_spin_end", {move, won.Size() ? Wrap(won) : Variant()});
}

HANDLE("game_monopoly_task_notify", const MsgMonopolyNotifyDailyReward &msg)
{
	if(msg.code)
		return;
	MonopolyData::dailyRewardDayUseCount = msg.dayUseCount;
	MonopolyData::dailyRewardTotalCount = msg.totalCount;
	MonopolyData::alreadyGet = msg.recvFlag;
	if(msg.items.Size())
		MonopolyData::dailyRewardItem = msg.items.At(0);
	MonopolyData::dailyRewardLeftSeconds = float(msg.leftSeconds);
	MonopolyData::dailyTaskId = msg.task_id;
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
		MonopolyData::dailyRewardItem = item;
	}
	GameReward::ShowReward(paid);
	MonopolyData::alreadyGet = true;
	EventCenter::Trigger("monopoly_get_daily_reward");
}

REFLECT(MonopolyData, Shared)
{
	STATICS(page, row, col, finalPos, pointers, rewards, spinLeft, spinBarValue, spinBarTotal, fishId, chessIndex, missionId, addition,
		activityLeftSecond, spin_num, move_list, IsLastMission);
	STATICS(dailyTaskId, dailyRewardTotalCount, dailyRewardDayUseCount, alreadyGet, dailyRewardLeftSeconds, dailyRewardItem);
}
}
