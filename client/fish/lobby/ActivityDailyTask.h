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

	// So many of a thing as the tables have it, or what the server has made of it.
	static int64_t Count(int32_t item, int32_t count);

	static inline PerPlayer<int32_t> activeValue = 0;
	// What is left to do comes first.
	static inline PerPlayer<std::vector<Item>> items;
	static inline PerPlayer<List<int32_t>> rewardStatue = List<int32_t>{CLOSED, CLOSED, CLOSED, CLOSED, CLOSED};
	static inline PerPlayer<std::vector<DailyTaskUpdate::Grown>> coins;
	// Of the box that was opened last.
	static inline PerPlayer<Rewards> gifts;
	static List<int32_t> Order();
};
}
