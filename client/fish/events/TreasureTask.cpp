#include "TreasureTask.h"

#include "EventCenter.h"
#include "NetCenter.h"
#include "Reflect.h"

namespace Rivu {
namespace {
	void Pass(const Json &msg)
	{
		auto task = New<MsgTreasureTask>();
		task->Read(msg.At("result"));
		if(task->action == "ready" || task->action == "finish")
			TreasureTask::inTreasureTask = task->action == "ready";
		EventCenter::Trigger("treasure", {task});
	}
}

HANDLE("cmptt_task_ready", const Json &msg) { Pass(msg); }
HANDLE("cmptt_task_start", const Json &msg) { Pass(msg); }
HANDLE("cmptt_task_rank", const Json &msg) { Pass(msg); }
HANDLE("cmptt_task_finish", const Json &msg) { Pass(msg); }

REFLECT(TreasureTask, Shared) { STATICS(inTreasureTask, leftTime); }
}
