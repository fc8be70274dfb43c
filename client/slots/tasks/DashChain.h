// The tasks of the daily dash, which follow each other in two chains.
#pragma once

#include "client/core/TimeLeft.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace NS_SLOTS {
// The tasks of the day, or the super tasks that follow them.
enum class DashTasks { DAILY, SUPER };

// A task of a chain. DashSentences.cpp translates its description.
struct SlotsDailyDashTask {
	// The values of the server's `is_end_task`.
	enum { MORE_FOLLOW = 0, LAST = 1 };
	static SlotsDailyDashTask Of(const Json &in);
	// The server describes tasks in Chinese, whatever the player's language.
	static Text Translate(const Text &description);
	bool IsReached() const { return task_progress >= mission_target; }
	bool EndsChain() const { return is_end_task == LAST && IsReached(); }

	// The task's number in the chain, from 1.
	int current_task_index = 0;
	float mission_target = 0, task_progress = 0;
	int achievement_points = 0;
	// Whether more tasks follow. The server tells it only of current tasks.
	int is_end_task = MORE_FOLLOW;
	Text task_desc;
	// Promised, not yet paid.
	Rewards rewards;
	// Higher bets earn a higher reward.
	bool pays_more = false;
};

// Finished tasks of a chain that the machine shows together: free games may finish several.
struct FinishedTasks {
	// Tells that the task is done, or how many are.
	Text DoneText(DashTasks which) const;

	int count = 0;
	// The number of the last one.
	int lastIndex = 0;
	int points = 0;
	// What the finished tasks have paid. That arrives before the news that a task is done.
	Rewards rewards;
};

// A chain of tasks at the machines.
struct SlotsDailyDashChain {
	// Takes the progress of a task. True when that has finished it.
	bool Update(const Json &info);
	// The server's list names the open task; none when all are done.
	void SetOpenTask(const std::optional<SlotsDailyDashTask> &open);
	void AddPaid(const Rewards &paid);

	// The progress of the task, from 0 to 1.
	float TaskFraction() const
	{
		return current && current->mission_target > 0 ? std::clamp(current->task_progress / current->mission_target, 0.f, 1.f) : 0;
	}

	// What to do now and next; empty without a task.
	Text CurrentText() const { return current ? current->task_desc : ""; }
	Text NextText() const { return next ? next->task_desc : ""; }
	// No task is left.
	bool IsDone() const { return !current || current->EndsChain(); }
	// The last task counts as long as its end is still to be shown.
	bool IsOver() const { return IsDone() && !HasDoneTaskToShow(); }
	bool HasDoneTaskToShow() const { return finished.count > 0; }

	// The machine has shown all changes, or will not show them any more.
	void MarkShown()
	{
		hasMoved = false;
		finished = {};
	}

	// None at the end of the chain. Before the server's first message it is an empty task.
	std::optional<SlotsDailyDashTask> current{SlotsDailyDashTask()};
	// None until the server tells it.
	std::optional<SlotsDailyDashTask> next;
	// The number of tasks in the chain.
	int total_task_count = 3;
	TimeLeft leftTime;
	// The machine's bar has yet to move to the new progress.
	bool hasMoved = false;
	// Tasks whose end the machine has yet to show.
	FinishedTasks finished;
};
}
