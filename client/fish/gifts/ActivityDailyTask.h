#pragma once

#include "DailyTaskMessages.h"
#include "client/core/PerPlayer.h"
#include "client/core/RewardState.h"

namespace Rivu {
// Tasks of the day, and the five boxes that their points open.
struct ActivityDailyTask : Shared {
	using BoxState = RewardState;
	using enum RewardState;
	struct Item {
		bool finish() const { return currVal >= goalVal; }

		int32_t id = 0;
		Text icon, task;
		float currVal = 0, goalVal = 0;
		// Points for this task.
		int32_t reward = 0;
	};

	static void Apply(const DailyTaskUpdate &msg);
	// The player has opened a box: books its content.
	static void OnBoxOpened(const DailyTaskReward &msg);

	// The amount of an item in the tables, whose coins the server may have raised.
	static int64_t AmountOf(int32_t item, int32_t count);
	// Boxes are numbered from 1 on.
	static BoxState StateOfBox(int32_t level) { return rewardStatue.At(level - 1); }
	// The tasks' ids, in the order of `items`: for the checks in sandbox/messages.
	static List<int32_t> TaskIds();

	// The points of today's finished tasks, which open the boxes.
	static inline PerPlayer<int32_t, ActivityDailyTask> activeValue = 0;
	// Unfinished tasks first.
	static inline PerPlayer<std::vector<Item>, ActivityDailyTask> items;
	// The state of each box.
	static inline PerPlayer<List<BoxState>, ActivityDailyTask> rewardStatue = List<BoxState>{CLOSED, CLOSED, CLOSED, CLOSED, CLOSED};
	// The content of the last opened box.
	static inline PerPlayer<Rewards, ActivityDailyTask> gifts;

private:
	// Sets the boxes' states, out of the levels of those that have been claimed.
	static void SetBoxes(const std::vector<int32_t> &claimed);

	// What the server pays in place of the amounts of coins in the tables.
	static inline PerPlayer<std::vector<DailyTaskUpdate::GrownAmounts>> coins;
};
}
