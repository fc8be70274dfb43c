#pragma once

#include "MsgGiftItem.h"
#include "SlotsDataParser.h"
#include "TimeLeft.h"

namespace NS_SLOTS {
// One of the things to do at a machine: "spin", "win", "bet" or "feature".
struct FQTask {
	int64_t progress = 0, allProgress = 1;
	Text taskType;
	void Read(const Json &in);
};

// One machine of the quest, and what there is to do.
struct FQTaskListModel {
	enum { LOCKED, RUNNING, DONE, COLLECTED };

	// Whether its list shows beside the reels, and whether a button leads to its machine instead.
	bool show() const { return _show && gameId == Slots::GAME_ID; }
	bool ShowButton() const { return gameId != Slots::GAME_ID; }
	// Whether this player has still to see how it begins; once seen, never again.
	bool firstShow() const;
	void SetShown() const;
	// None of it is done yet.
	bool IsAhead() const { return std::ranges::none_of(tasks, [](const FQTask &task) { return task.progress >= task.allProgress; }); }
	void Read(const Json &in);

	int32_t gameId = 0, stage = RUNNING, taskId = 0;
	std::vector<FQTask> tasks;
	Rewards rewards;
	bool _show = false;
};

// What the guide before the quest asks for.
struct FQQuideTask {
	void Read(const Json &in);

	int32_t taskId = 0;
	int64_t progress = 0, allProgress = 1;
	bool complete = false;
	Text content;
	Rewards rewards;
};

struct FQMainModel {
	int32_t LeftTime() const { return int32_t(leftTime); }

	std::vector<FQTaskListModel> tasks;
	// The place of the running one among them; -1 for none.
	int current = -1;
	TimeLeft leftTime;
};

// The quest that leads a new player from machine to machine: as the server has told it, and what the guide before it has
// left to do.
class SlotFortuneQuestModel : public SlotsDataParser {
public:
	static SlotFortuneQuestModel &Inst() { return Service<SlotFortuneQuestModel>(); }
	// What was listed before, now that it is paid.
	static Rewards Paid(const Rewards &listed);
	// The machine that is on now; none without a quest, or when its time is over.
	FQTaskListModel *TaskListModel() { return MainModel.current < 0 || !MainModel.leftTime ? nullptr : &MainModel.tasks[size_t(MainModel.current)]; }
	static int32_t CurrentGame() { return Inst().TaskListModel() ? Inst().TaskListModel()->gameId : 0; }

	void ParseMainTask(const Json &info);
	void ParseData(const Json &sfq_novice_guide);
	// Raises "EVT_SLOTS_GUIDE_TASK_UPDATE".
	void ParseTaskData(const Json &task_list);
	// The server has paid for that stage. The last one ends the quest.
	void CollectMainRewards(int32_t taskId);
	// The server has paid for that task of the guide.
	void CompleteTask(int32_t taskId);
	// The guide's first open task, of two; none when it has nothing more to ask for.
	const FQQuideTask *CurrentTask() const;
	bool CanShowGuideTask() const { return CurrentTask(); }
	// The guide's task, or the list of this machine.
	bool IsBesideReels() { return isTelling || CanShowGuideTask() || (TaskListModel() && TaskListModel()->show()); }
	static bool FirstShowGuidTask();
	static void SetGuideTaskShown();
	static int32_t GuideTask() { return Inst().CurrentTask() ? Inst().CurrentTask()->taskId : 0; }
	static int32_t Step() { return Inst().step; }
	// Shows the player what has changed, once the reels have shown what has changed it.
	static void ShowInTurn(const char *evt);
	// How far new players come, for the operators.
	static void Report(int64_t step);

	PerPlayer<FQMainModel> MainModel;
	// The guide is over, and the list may show.
	PerPlayer<bool> isEnd = true;
	PerPlayer<int32_t> step = -1;
	PerPlayer<bool> ShowRight = false;
	// What a task of the guide has paid stands beside the reels, in the place of what comes next.
	PerPlayer<bool> isTelling = false;
	PerPlayer<std::vector<FQQuideTask>> tasks;
	// What the guide's wheel may bring, and whether it may stay.
	PerPlayer<Rewards> rewards;
	// What it has brought, or the last of the guide's tasks.
	PerPlayer<Rewards> won;
	PerPlayer<bool> CanShowMini = false;
	// Where the player wants to go when the quest is done: "PearlGift", "Competition", "Rivu" ..
	PerPlayer<Text> NextTrigger;
};
}
