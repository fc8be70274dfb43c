/*
 * Keeps the state of the quest and of the guide before it, as the server's replies report it.
 * Parsed lists replace the old ones whole, and an event then tells listeners to read the model
 * again. Payments are booked here too: a stage's rewards travel with an event, while those of the
 * guide wait in guide.paidRewards until TakePaidRewards() fetches them.
 */
#include "SlotFortuneQuestModel.h"

#include "client/core/EventCenter.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/player/PlayerSetting.h"
#include "client/wallet/GainLedger.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	const PlayerSetting IS_GUIDE_SHOWN{"kFirstGuidTaskShow"};
}

// A stage's list stays hidden until the guide has ended.
bool FQTaskListModel::_show() { return SlotFortuneQuestModel::Inst().guide().isEnd; }

void SlotFortuneQuestModel::ParseMainTask(const Json &info)
{
	// Read into a local first, so the old quest stays whole until both members have been read.
	FQMainModel newQuest;
	ReadRequiredMember(info, "task_list", newQuest.tasks);
	ReadRequiredMember(info, "ttl", newQuest.leftTime);

	// The quest ends the guide, even if the guide's last reply was lost.
	if(ranges::any_of(newQuest.tasks, &FQTaskListModel::IsCurrent)) {
		// The flag keeps the wheel from being due, and without tasks CurrentTask() is null, so the
		// guide's task gives way to the stage's list.
		guide.isEnd = true;
		guide.tasks.clear();
	}
	MainModel = std::move(newQuest);
	EventCenter::Trigger("EVT_SLOTS_GUIDE_TASK_LIST_UPDATE");
}

void SlotFortuneQuestModel::CollectMainRewards(int taskId)
{
	auto stage = ranges::find(MainModel.tasks, taskId, &FQTaskListModel::taskId);
	if(stage == MainModel.tasks.end())
		return;
	// With stages 101, 102 and 103, a payment for 102 ends here, and one for 103 goes on to the
	// final event.
	if(stage + 1 != MainModel.tasks.end())
		return EventCenter::Trigger("evt_fortune_quest_stage_paid", {Wrap(BookRewards(stage->rewards))});
	// The window of the last chest shows these rewards itself.
	for(const MsgGiftItem &item : stage->rewards)
		GainLedger::MarkSeen(item._id, item._count);
	EventCenter::Trigger("evt_fortune_quest_won");
}

void SlotFortuneQuestModel::ParseData(const Json &info)
{
	guide.step = Get(info, "step", NO_GUIDE);
	// A missing "is_end" counts as ended, so data without it doesn't start the guide.
	guide.isEnd = Int(info, "is_end", 1) != 0;
	guide.rewards = ReadRewards(JArrayObj(info, "spin_reward"));
}

void SlotFortuneQuestModel::ParseTaskData(const Json &task_list)
{
	vector<FQQuideTask> newTasks;
	ReadValue(task_list, newTasks);
	guide.tasks = std::move(newTasks);
	EventCenter::Trigger("EVT_SLOTS_GUIDE_TASK_UPDATE");
}

void SlotFortuneQuestModel::BookWheelPrize(const Json &result)
{
	guide.step = Get<QuestGuideStep>(result, "step");
	// The prize is the one that ParseData() has read before; the reply is used only for the new
	// step.
	guide.paidRewards = BookRewards(guide.rewards);
}

void SlotFortuneQuestModel::CompleteTask(int taskId)
{
	auto task = ranges::find(guide.tasks, taskId, &FQQuideTask::taskId);
	// The list may have been cleared by the quest in the meantime; then nothing is booked.
	if(task == guide.tasks.end())
		return;
	task->complete = true;
	// Stored before the event, so that its listeners can already take the payment.
	guide.paidRewards = BookRewards(task->rewards);
	EventCenter::Trigger("evt_fortune_quest_task_paid");
}

// The pointer leads into guide.tasks, so it must not be kept across a call that replaces or clears
// them.
const FQQuideTask *SlotFortuneQuestModel::CurrentTask() const
{
	constexpr size_t GUIDE_TASKS = 2;
	// Tasks after the second are ignored: with three tasks and the first two complete, the result
	// is null.
	for(size_t i = 0; i < min(guide.tasks.size(), GUIDE_TASKS); ++i) {
		if(!guide.tasks[i].complete)
			return &guide.tasks[i];
	}
	return nullptr;
}

bool SlotFortuneQuestModel::FirstShowGuidTask() { return !IS_GUIDE_SHOWN.GetInt(); }
void SlotFortuneQuestModel::SetGuideTaskShown() { IS_GUIDE_SHOWN.SetInt(1); }

namespace {
	// What the checks in sandbox/messages read.
	int MachineOfStage()
	{
		const FQTaskListModel *stage = SlotFortuneQuestModel::Inst().TaskListModel();
		// 0 means that no stage is running.
		return stage ? stage->gameId : 0;
	}

	int CurrentGuideTask()
	{
		const FQQuideTask *task = SlotFortuneQuestModel::Inst().CurrentTask();
		return task ? task->taskId : 0;
	}

	int GuideStep() { return SlotFortuneQuestModel::Inst().guide().step; }
}

REFLECT(SlotFortuneQuestModel, Shared)
{
	STATICS(FirstShowGuidTask, NextTriggerType, ClearTriggerType);
	AddStatic("CurrentGame", &MachineOfStage);
	AddStatic("GuideTask", &CurrentGuideTask);
	AddStatic("Step", &GuideStep);
}
}
