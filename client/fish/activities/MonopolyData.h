#pragma once

#include "MonopolyMessages.h"
#include "client/core/PerPlayer.h"
#include "client/core/TimeLeft.h"
#include "engine/scene/Node.h"

namespace Rivu {
// The board, and the player's piece on it.
struct MonopolyBoard {
	// The size in cells.
	int row = 6, col = 10;
	// The last cell.
	int finalPos = 0;
	// The cells with flags.
	SharedList<int> pointers;
	// The cells with cards.
	SharedList<int> rewards;
	// The cell of the player's piece.
	int chessIndex = 0;
	// The current mission, from 1 on.
	int missionId = 0;
	// The rewards of each mission.
	SharedList<MonopolyRewards> mission_rewards;
	// What the last mission pays in addition.
	MonopolyRewards finalRewards;
	// The relics' bonus on rewards.
	float addition = 0;
	// Until the board closes.
	TimeLeft activityLeftSecond;
};

// The player's dice.
struct MonopolyDice {
	int spinLeft = 0;
	// The progress towards the next die.
	int spinBarValue = 0;
	// The progress that brings the next die.
	int spinBarTotal = 0;
};

// The last throw.
struct MonopolyThrow {
	int spin_num = 0;
	// The cells that the throw has led over.
	SharedList<int> move_list;
};

// The task of the day, and its reward.
struct MonopolyDailyTask {
	int taskId = 0;
	// The throws that the task takes.
	int totalCount = 10;
	// Today's throws.
	int dayUseCount = 10;
	// Whether the player has claimed the reward.
	bool alreadyGet = true;
	// Until the next day's task.
	TimeLeft leftSeconds;
	Obj<MonoPolyRewardItem> item = New<MonoPolyRewardItem>();
};

// A dice game on a board, for the scripts that show it. They know each value by the name that REFLECT gives it.
struct MonopolyData : Shared {
	static void Apply(const MsgMonopolyInfo &msg);
	static void Apply(const MsgMonopolyMap &msg);
	static void Apply(const MsgMonopolyMove &msg);
	static void Apply(const MonopolyNotifyDailyReward &msg);
	static void Apply(const MonopolyGetDailyReward &msg);

	static bool IsLastMission() { return board.missionId == board.mission_rewards.Size(); }

	static inline PerPlayer<MonopolyBoard, MonopolyData> board;
	static inline PerPlayer<MonopolyDice, MonopolyData> dice;
	static inline PerPlayer<MonopolyThrow, MonopolyData> lastThrow;
	static inline PerPlayer<MonopolyDailyTask, MonopolyData> dailyTask;
	// The page that shows the rewards of a throw.
	static inline Ref<Node> page;
	// Only scripts use it.
	static inline PerPlayer<int, MonopolyData> fishId = 0;
};
}
