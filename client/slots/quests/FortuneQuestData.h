// The quest that leads new players from machine to machine, and the guide before it, as the server sends them.
#pragma once

#include "client/core/TimeLeft.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace NS_SLOTS {
// How much of a task is done.
struct FQProgress {
	int64_t progress = 0, allProgress = 1;
	bool IsReached() const { return progress >= allProgress; }
	float Fraction() const { return allProgress ? float(progress) / float(allProgress) : 0; }
};

// A task at a machine: "spin", "win", "bet" or "feature".
struct FQTask : FQProgress {
	Text taskType;
	void Read(const Json &in);
};

// A stage of the quest: a machine with its tasks.
struct FQTaskListModel {
	enum State : int { LOCKED, RUNNING, READY, CLAIMED };

	// Whether the tasks stand beside the reels.
	bool show() const { return _show() && IsForThisMachine(); }
	// Whether a button stands beside the reels instead, which leads to the quest's machine.
	bool ShowButton() const { return !IsForThisMachine(); }
	bool IsForThisMachine() const { return gameId == Slots::GAME_ID(); }
	// Whether the tasks are still to be introduced. SetIntroduced ends that for good.
	bool firstShow() const;
	void SetIntroduced() const;

	// The player can work on it, or claim its reward.
	bool IsCurrent() const { return stage == RUNNING || stage == READY; }
	// None of the tasks is done yet.
	bool IsAhead() const { return std::ranges::none_of(tasks, &FQTask::IsReached); }

	void Read(const Json &in);

	int gameId = 0, taskId = 0;
	State stage = RUNNING;
	std::vector<FQTask> tasks;
	Rewards rewards;

private:
	// The guide before the quest is over.
	static bool _show();
};

// A task of the guide before the quest.
struct FQQuideTask : FQProgress {
	void Read(const Json &in);

	int taskId = 0;
	// The server has paid for it.
	bool complete = false;
	Text content;
	Rewards rewards;
};

// The whole quest: its stages, and how far the player is.
struct FQMainModel {
	int LeftTime() const { return int(leftTime); }

	// The current stage; null without one, or when the quest's time is over.
	const FQTaskListModel *RunningStage() const;

	// The stages, one after the other.
	std::vector<FQTaskListModel> tasks;
	TimeLeft leftTime;
};

// The steps of the guide before the quest, as the server numbers them.
enum QuestGuideStep : int { NO_GUIDE = -1, NOTHING_DONE, TURN_WHEEL, CHOOSE_GAME };

// The guide before the quest: a wheel, and two tasks at the first machine.
struct FQGuide {
	// Whether the guide is over, and the quest's list may show.
	bool isEnd = true;
	// The last step that the server has counted.
	QuestGuideStep step = NO_GUIDE;
	// The prize of the wheel.
	Rewards rewards;
	bool CanShowMini = false;
	std::vector<FQQuideTask> tasks;
	// The payment of the wheel or of the last task.
	Rewards paidRewards;
};
}
