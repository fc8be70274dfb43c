#pragma once

#include "DashRewards.h"
#include "DashTask.h"
#include "sandbox/shared/Bets.h"

namespace Rivu {
// The day's tasks, and the greater ones behind them, which begin when those of the day are done.
enum class DashSet { DAILY, SUPER };

// How far the player is in a set of tasks.
struct DashSetProgress {
	int taskIndex = 0;
	int64_t done = 0;
	// The player's usual bet when the task began.
	int64_t usualBet = Bets::USUAL;
	// The sum of the bets that have counted for the task.
	int64_t betSum = 0;
	// The spins that have counted for the task.
	int64_t spinCount = 0;

	SAVED(taskIndex, done, usualBet, betSum, spinCount);
};

// The player's progress in the daily dash. The day's tasks begin anew each day, all else each week.
struct DashProgress {
	int64_t week = 0, day = 0;
	DashRewards rewards{};
	DashSetProgress daily{}, super{};

	SAVED(week, day, rewards, daily, super);

	// The current state. Pays for a week or a day that is over.
	static DashProgress Settle(Sandbox &server);

	const DashChain &TasksOf(DashSet set) const { return set == DashSet::SUPER ? DashTaskSets::Super() : DashTaskSets::OfDay(day); }
	const DashSetProgress &ProgressOf(DashSet set) const { return set == DashSet::SUPER ? super : daily; }
	DashSetProgress &ProgressOf(DashSet set) { return set == DashSet::SUPER ? super : daily; }
	bool HasEnded(DashSet set) const { return ProgressOf(set).taskIndex >= std::ssize(TasksOf(set)); }
	bool IsLastTask(DashSet set) const { return ProgressOf(set).taskIndex + 1 == std::ssize(TasksOf(set)); }
	// Before the task is done it shows the least reward: lower bets may still follow.
	DashTask CurrentTask(DashSet set, bool isDone = false) const;
};

namespace Saved {
	inline const SavedValue<DashProgress> DAILY_DASH{"dailyDash"};
}
}
