#pragma once

#include "DashRewards.h"
#include "sandbox/shared/Bets.h"

namespace Rivu {
// How far the player is in a chain of tasks.
struct ChainProgress {
	int taskIndex = 0;
	int64_t done = 0;
	// The player's usual bet when the task began.
	int64_t usualBet = Bets::USUAL;
	// The sum of the bets that have counted for the task.
	int64_t betSum = 0;
	// The spins that have counted for the task.
	int64_t spinCount = 0;

	SAVED_AS({"task", taskIndex}, {"done", done}, {"bet", usualBet}, {"bets", betSum}, {"spins", spinCount});
};

// The player's progress in the daily dash. The day's tasks begin anew each day, all else each week.
struct DashProgress {
	int64_t week = 0, day = 0;
	DashRewards rewards{};
	ChainProgress daily{}, super{};

	SAVED_AS({"week", week}, {"day", day}, {"score", rewards.score}, {"hasPass", rewards.hasPass}, {"paid", rewards.claimedPassSteps},
		{"free", rewards.claimedFreeSteps}, {"daily", daily}, {"super", super});
};

namespace Saved {
	inline const SavedValue<DashProgress> DAILY_DASH{"dash"};
}
}
