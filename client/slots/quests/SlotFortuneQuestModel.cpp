#include "SlotFortuneQuestModel.h"

#include "EventCenter.h"
#include "GameDataMessage.h"
#include "NetCenter.h"
#include "Reflect.h"

namespace NS_SLOTS {
using Model = SlotFortuneQuestModel;

void FQTask::Read(const Json &in)
{
	ReadMember(in, true, "process", progress);
	ReadMember(in, true, "target", allProgress);
	ReadMember(in, true, "type", taskType);
}

void FQTaskListModel::Read(const Json &in)
{
	DEMAND(in, stage, tasks);
	ReadMember(in, true, "game_id", gameId);
	ReadMember(in, true, "q_id", taskId);
	rewards = ListedRewards(in.At("rewards"));
}

void SlotFortuneQuestModel::ParseMainTask(const Json &info)
{
	FQMainModel read;
	ReadMember(info, true, "task_list", read.tasks);
	ReadMember(info, true, "ttl", read.leftTime);
	auto isOn = [](const FQTaskListModel &list) { return list.stage == FQTaskListModel::RUNNING || list.stage == FQTaskListModel::DONE; };
	if(auto found = std::ranges::find_if(read.tasks, isOn); found != read.tasks.end()) {
		read.current = int(found - read.tasks.begin());
		found->_show = found->stage == FQTaskListModel::RUNNING;
	}
	MainModel = std::move(read);
	EventCenter::Trigger("EVT_SLOTS_GUIDE_TASK_LIST_UPDATE");
}

void SlotFortuneQuestModel::ParseData(const Json &sfq_novice_guide)
{
	step = Int(sfq_novice_guide, "step", -1);
	isEnd = Int(sfq_novice_guide, "is_end", 1) != 0;
	if(FQTaskListModel *list = TaskListModel())
		list->_show = isEnd;
}

HANDLE("fortune_quest_info", const Json &msg)
{
	const Json *result = Model::JsonObj(msg, "result"), *info = result ? Model::JsonObj(*result, "info") : nullptr;
	if(info && !Model::Int(*result, "code"))
		Model::Inst().ParseMainTask(*info);
}

HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gdata.sfq_novice_guide)
		Model::Inst().ParseData(msg.gdata.sfq_novice_guide);
}

REFLECT(SlotFortuneQuestModel, Shared) { STATICS(CurrentGame); }
}
