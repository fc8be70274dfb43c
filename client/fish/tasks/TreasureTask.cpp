/*
 * Keeps the state of the race from four server messages. All go through Forward, which updates the
 * state before it triggers the event, so that listeners already find the new times.
 */
#include "TreasureTask.h"

#include "client/core/EventCenter.h"
#include "client/core/Listen.h"
#include "client/fish/table/Game.h"
#include "client/net/NetCenter.h"
#include "engine/reflect/Reflect.h"

namespace Rivu {
namespace {
	// The race's view gets the whole message.
	void Forward(const Json &msg)
	{
		auto task = ReadAs<MsgTreasureTask>(msg.At("result"));
		TreasureTask::Apply(*task);
		EventCenter::Trigger("treasure", {task});
	}
}

void TreasureTask::Apply(const MsgTreasureTask &msg)
{
	// Only the start sets the clock: leftTime keeps the full length, while untilEnd runs down.
	if(msg.action == MsgTreasureTask::START) {
		leftTime = msg.timeLong;
		untilEnd = TimeLeft(msg.timeLong);
	}
	// Ranks leave the flag alone, so a late one cannot revive a race that was marked as over.
	if(msg.action != MsgTreasureTask::RANK)
		inTreasureTask = msg.action != MsgTreasureTask::FINISH;
}

const PlayerInfo *TreasureTask::Winner(const MsgTreasureTask &msg)
{
	auto first = msg.ranks.find(1);
	return first == msg.ranks.end() ? nullptr : Game::players.Find(first->second.uid);
}

HANDLE("cmptt_task_ready", const Json &msg) { Forward(msg); }
HANDLE("cmptt_task_start", const Json &msg) { Forward(msg); }
HANDLE("cmptt_task_rank", const Json &msg) { Forward(msg); }
HANDLE("cmptt_task_finish", const Json &msg) { Forward(msg); }

LISTEN("table_info") { TreasureTask::MarkOver(); }

REFLECT(TreasureTask, Shared) { STATICS(inTreasureTask, leftTime); }
}
