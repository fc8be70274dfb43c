/*
 * Turns the server's four race messages into shared state and a "treasure" event for the view.
 */
#include "TreasureTask.h"

#include "EventCenter.h"
#include "NetCenter.h"
#include "Reflect.h"

namespace Rivu {
namespace {
	// The race's view gets the whole message.
	void Forward(const Json &msg)
	{
		auto task = New<MsgTreasureTask>();
		task->Read(msg.At("result"));
		if(task->action == "ready" || task->action == "finish")
			TreasureTask::inTreasureTask = task->action == "ready";
		else if(task->action == "start")
			TreasureTask::leftTime = task->timeLong;
		// Comes after the state is set, because the panel and the announcement that follow from
		// the event read leftTime and inTreasureTask. A rank message changes neither.
		EventCenter::Trigger("treasure", {task});
	}
}

HANDLE("cmptt_task_ready", const Json &msg) { Forward(msg); }
HANDLE("cmptt_task_start", const Json &msg) { Forward(msg); }
HANDLE("cmptt_task_rank", const Json &msg) { Forward(msg); }
HANDLE("cmptt_task_finish", const Json &msg) { Forward(msg); }

REFLECT(TreasureTask, Shared) { STATICS(inTreasureTask, leftTime); }
}
