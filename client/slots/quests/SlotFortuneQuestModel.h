#pragma once

#include "client/core/TimeLeft.h"
#include "client/messages/MsgGiftItem.h"
#include "client/models/QuestGoal.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace NS_SLOTS {
// A task at a machine: "spin", "win", "bet" or "feature".
struct FQTask {
	int64_t progress = 0, allProgress = 1;
	Text taskType;
	void Read(const Json &in);
};

// A stage of the quest: a machine with its tasks.
struct FQTaskListModel {
	enum State : int32_t { LOCKED, RUNNING, DONE, COLLECTED };

	// Whether the tasks stand beside the reels.
	bool show() const { return _show() && IsForThisMachine(); }
	// Whether a button stands there instead, which leads to the quest's machine.
	bool ShowButton() const { return !IsForThisMachine(); }
	bool IsForThisMachine() const { return gameId == Slots::GAME_ID; }
	// Whether the tasks are still to be introduced. SetIntroduced ends that for good.
	bool firstShow() const;
	void SetIntroduced() const;

	// None of the tasks is done yet.
	bool IsAhead() const
	{
		return std::ranges::none_of(tasks, [](const FQTask &task) { return task.progress >= task.allProgress; });
	}

	void Read(const Json &in);

	int32_t gameId = 0, taskId = 0;
	State stage = RUNNING;
	std::vector<FQTask> tasks;
	Rewards rewards;

private:
	// The guide before the quest is over.
	static bool _show();
};

// A task of the guide before the quest.
struct FQQuideTask {
	void Read(const Json &in);

	int32_t taskId = 0;
	int64_t progress = 0, allProgress = 1;
	bool complete = false;
	Text content;
	Rewards rewards;
};

// The whole quest: its stages, and how far the player is.
struct FQMainModel {
	int32_t LeftTime() const { return int32_t(leftTime); }

	// The current stage; null without one, or when the quest's time is over.
	const FQTaskListModel *RunningStage() const { return current && leftTime ? &tasks[*current] : nullptr; }

	// The stages, one after the other.
	std::vector<FQTaskListModel> tasks;
	// The index of the current stage.
	std::optional<size_t> current;
	TimeLeft leftTime;
};

// How far new players get, as the analytics number it.
enum class QuestStep {
	WHEEL_SHOWN = 0,
	WHEEL_PAID = 1,
	GAME_CHOSEN = 3,
	// Two tasks of the guide, counted from 1.
	GUIDE_TASK = 4,
	QUEST_SHOWN = 6,
	MAP_SHOWN = 7,
	// Each machine of the quest has six steps.
	MACHINE_SHOWN = 8,
	MACHINE_DONE = 11,
	MACHINE_PAID = 13,
	LAST_CHEST = 26
};

// The steps of the guide for new players, as the server numbers them.
enum NoviceStep : int32_t { NO_GUIDE = -1, NOTHING_DONE, TURN_WHEEL, CHOOSE_GAME };

// The guide before the quest: a wheel, and two tasks at the first machine.
struct FQGuide {
	// It is over, and the quest's list may show.
	bool isEnd = true;
	// The last step that the server has counted.
	NoviceStep step = NO_GUIDE;
	// The prize of the wheel.
	Rewards rewards;
	// The wheel is offered.
	bool CanShowMini = false;
	std::vector<FQQuideTask> tasks;
	// The payment of the wheel or of the last task.
	Rewards paidRewards;
};

// The quest that leads new players from machine to machine, with the remaining tasks of the guide before it.
class SlotFortuneQuestModel : public SlotsDataParser {
public:
	static SlotFortuneQuestModel &Inst() { return Service<SlotFortuneQuestModel>(); }

	// The current stage; null without one.
	const FQTaskListModel *TaskListModel() const { return MainModel.RunningStage(); }

	void ParseMainTask(const Json &info);
	void ParseData(const Json &sfq_novice_guide);
	// Raises "EVT_SLOTS_GUIDE_TASK_UPDATE".
	void ParseTaskData(const Json &task_list);

	// The guide's wheel has paid its prize: books it.
	void BookWheelPrize(const Json &result);
	// Returns the payment of the wheel or of the last guide task, and forgets it.
	Rewards TakePaidRewards() { return std::exchange(guide.paidRewards, Rewards()); }
	// New players turn the wheel before the quest. It closes until it is offered again.
	bool IsWheelDue() const { return !guide.isEnd && guide.step == NOTHING_DONE && guide.rewards.Size() && !guide.CanShowMini; }
	void OfferWheel() { guide.CanShowMini = true; }
	void PutOffWheel() { guide.CanShowMini = false; }

	// The server has paid for that stage: raises "EVT_FORTUNE_QUEST_STAGE_PAID" with its rewards, after the last "EVT_FORTUNE_QUEST_WON".
	void CollectMainRewards(int32_t taskId);
	// The server has paid for that task of the guide.
	void CompleteTask(int32_t taskId);

	// The first open task of the guide, which has two; null when both are done.
	const FQQuideTask *CurrentTask() const;
	bool CanShowGuideTask() const { return CurrentTask(); }
	// Whether the guide's task or the machine's list is visible.
	bool IsBesideReels() const { return isShowingReward || CanShowGuideTask() || (TaskListModel() && TaskListModel()->show()); }
	static bool FirstShowGuidTask();
	static void SetGuideTaskShown();

	// For the checks in sandbox/messages.
	static int32_t CurrentGame() { return Inst().TaskListModel() ? Inst().TaskListModel()->gameId : 0; }
	static int32_t GuideTask() { return Inst().CurrentTask() ? Inst().CurrentTask()->taskId : 0; }
	static int32_t Step() { return Inst().guide.step; }

	// Raises the event once the reels have shown what has caused it.
	static void QueueAfterSpin(const char *evt);
	static void Report(QuestStep step, int64_t index = 0);
	static void ReportMachine(QuestStep step, int32_t taskId);

	// The reward of a guide task is shown beside the reels, in place of what comes next.
	void SetShowingReward(bool on) { isShowingReward = on; }
	bool IsShowingReward() const { return isShowingReward; }

	// Notes the player's choice at the end of the quest: a QuestGoal.
	void ChooseGoal(const Text &goal) { NextTrigger = goal; }
	bool HasGoal() const { return !NextTrigger.empty(); }
	Text TakeGoal() { return std::exchange(NextTrigger, QuestGoal::NONE); }
	// The same for scripts.
	static Text NextTriggerType() { return Inst().NextTrigger; }
	static void ClearTriggerType() { Inst().TakeGoal(); }

	PerPlayer<FQMainModel, SlotFortuneQuestModel> MainModel;
	PerPlayer<FQGuide, SlotFortuneQuestModel> guide;

private:
	// The player's choice at the end of the quest, until it is followed.
	PerPlayer<Text> NextTrigger;
	PerPlayer<bool> isShowingReward = false;
};
}
