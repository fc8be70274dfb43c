#pragma once

#include "ActivityMessages.h"
#include "PerPlayer.h"

namespace Rivu {
// Tasks of the day, and the five boxes that their points open.
struct ActivityDailyTask : Shared {
	enum BoxState { CLOSED, READY, TAKEN };
	struct Item {
		int32_t id = 0;
		Text icon, task;
		float currVal = 0, goalVal = 0;
		// Points for it.
		int32_t reward = 0;
		bool finish = false;
	};

	static void Take(const DailyTaskUpdate &msg);
	static void SetBoxes(const std::vector<int32_t> &taken);

	static inline PerPlayer<int32_t> activeValue = 0;
	// What is left to do comes first.
	static inline PerPlayer<std::vector<Item>> items;
	static inline PerPlayer<List<int32_t>> rewardStatue = List<int32_t>{CLOSED, CLOSED, CLOSED, CLOSED, CLOSED};
	// Of the box that was opened last.
	static inline PerPlayer<Rewards> gifts;
	static List<int32_t> Order();
};
}
