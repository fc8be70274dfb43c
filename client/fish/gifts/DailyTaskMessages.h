// The daily tasks of the fish game, and the boxes that their points open.
#pragma once

#include "client/messages/paid/MsgGiftItem.h"
#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
struct DailyTaskItemData {
	Text Id;
	// The player's progress.
	float v = 0;
	void Read(const Json &in) { READ(in, Id, v); }
};

struct DailyTaskUpdate {
	static constexpr bool isDelayable = true;
	int totalValue = 0;
	std::vector<DailyTaskItemData> list;
	// Levels of the boxes that were opened.
	std::vector<int> gotReward;

	// The coins of the small boxes by their levels, and of the draw's prizes by their numbers. They have grown with the player, and replace
	// the amounts in the tables.
	Map<int, int64_t> boxCoins, drawCoins;
	// The laser card that has grown likewise; 0 for that of the tables.
	int laser = 0;

	void Read(const Json &in)
	{
		READ(in, totalValue, boxCoins, drawCoins, laser);
		READ_REQUIRED(in, list, gotReward);
	}
};
using MsgDailyTaskUpdate = Result<DailyTaskUpdate>;

struct DailyTaskReward {
	int code = 0, position_id = 0, rewardLevel = 0;
	int64_t userId = 0;
	std::vector<int> gotReward;
	Rewards gifts;
	void Read(const Json &in);
};
using MsgDailyTaskReward = Result<DailyTaskReward>;
}
