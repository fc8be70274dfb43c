#pragma once

#include "DailyTaskMessages.h"
#include "client/core/PerPlayer.h"
#include "client/core/RewardState.h"
#include "client/tables/Tasks.h"

namespace Rivu {
// Tasks of the day, and the five boxes that their points open.
struct ActivityDailyTask : Shared {
	using BoxState = RewardState;
	using enum RewardState;
	struct Item {
		bool finish() const { return currVal >= goalVal; }

		int id = 0;
		Text icon, task;
		float currVal = 0, goalVal = 0;
		// Points for this task.
		int reward = 0;
	};

	static void Apply(const DailyTaskUpdate &msg);
	// The player has opened a box: books its content.
	static void OnBoxOpened(const DailyTaskReward &msg);

	// Boxes are numbered from 1 on.
	static BoxState StateOfBox(int level);
	// The states of all boxes.
	static SharedList<BoxState> rewardStatue();
	// How much a box pays of its first prize.
	static int64_t FirstAmountIn(const Config::DailyQuestReward &box);
	// The picture of a prize in the draw, which the last box opens.
	static Text PictureOf(const Config::DailyQuestLucky &prize);
	// How much the draw pays for that prize.
	static int64_t AmountOf(const Config::DailyQuestLucky &prize);

	// The tasks' ids, in the order of `items`: for the checks in sandbox/messages.
	static SharedList<int> TaskIds();

	// The points of today's finished tasks, which open the boxes.
	static inline PerPlayer<int, ActivityDailyTask> activeValue = 0;
	// Unfinished tasks first.
	static inline PerPlayer<std::vector<Item>, ActivityDailyTask> items;
	// The content of the last opened box.
	static inline PerPlayer<Rewards, ActivityDailyTask> gifts;

private:
	// The boxes that the player has opened today.
	static inline PerPlayer<std::vector<int>> claimedBoxes;
	// The coins that this player gets in place of those in the tables, see DailyTaskUpdate.
	static inline PerPlayer<Map<int, int64_t>> boxCoins, drawCoins;
	// The laser card that this player gets in place of the weakest one.
	static inline PerPlayer<int> laser = 0;
};
}
