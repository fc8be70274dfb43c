/*
 * Keeps the state of the dice game from the server's messages and offers it to the scripts. A
 * handler reads the message, copies it into the per-player parts with Apply, and only then
 * triggers its event, so listeners find the new values in MonopolyData. The info and map events
 * also carry the message itself; the daily task event carries nothing. The parts are updated
 * separately, so a move relies on the board that an earlier map message brought.
 */
#include "MonopolyData.h"

#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/net/NetCenter.h"
#include "client/wallet/GainLedger.h"
#include "engine/reflect/Reflect.h"

namespace Rivu {
MESSAGE(MsgMonopolyInfo, "game_notify_monopoly_info")
MESSAGE(MsgMonopolyMap, "game_monopoly_map")

void MonopolyData::Apply(const MsgMonopolyInfo &msg)
{
	dice = MonopolyDice{.spinLeft = msg.spinLeft, .spinBarValue = msg.spinBarValue, .spinBarTotal = msg.spinBarTotal};
}

void MonopolyData::Apply(const MsgMonopolyMap &msg)
{
	// Integer division by col, which Apply leaves as it is: a last index of 60 gives 60 / 10 = 6
	// rows, and a remainder is dropped.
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
	// Missions count from 1 and the list from 0, so mission 3 replaces entry 2. The check also
	// skips the update while missionId is still 0, before a map has come.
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
	// A message without items leaves the earlier reward in place.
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
	// A refused map is read no further than its code, so applying it would overwrite the board
	// with 0 rows and empty lists.
	if(!board->code) {
		MonopolyData::Apply(*board);
		GainLedger::MarkSeen(ItemId::MONOPOLY_DICE, board->drop_count);
	}

	// The page is notified of a refusal, too.
	EventCenter::Trigger("evt_monopoly_map", {board});
}

HANDLE("game_monopoly_task_notify", const MsgMonopolyNotifyDailyReward &msg)
{
	if(msg.code)
		return;
	MonopolyData::Apply(msg);
	EventCenter::Trigger("monopoly_notify_daily_reward");
}

REFLECT(MonopolyData, Shared)
{
	STATICS(page, fishId, IsLastMission);

	STATICS_OF(board, row, col, finalPos, pointers, rewards, chessIndex, missionId, addition);
	// The lambda converts the TimeLeft when it is called, so scripts get a plain number.
	AddStaticProperty("activityLeftSecond", [] { return int64_t(MonopolyData::board().activityLeftSecond); });

	STATICS_OF(dice, spinLeft, spinBarValue, spinBarTotal);

	STATICS_OF(lastThrow, spin_num, move_list);

	STATIC_AS(dailyTaskId, dailyTask, taskId);
	STATIC_AS(dailyRewardTotalCount, dailyTask, totalCount);
	STATIC_AS(dailyRewardDayUseCount, dailyTask, dayUseCount);
	STATICS_OF(dailyTask, alreadyGet);
	AddStaticProperty("dailyRewardLeftSeconds", [] { return int64_t(MonopolyData::dailyTask().leftSeconds); });
	STATIC_AS(dailyRewardItem, dailyTask, item);
}
}
