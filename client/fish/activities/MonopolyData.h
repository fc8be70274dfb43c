#pragma once

#include "BoardMessages.h"
#include "Node.h"
#include "PerPlayer.h"

namespace Rivu {
// A dice game on a board, for the scripts that show it. The last mission pays the final rewards.
struct MonopolyData : Shared {
	static void Apply(const MsgMonopolyInfo &msg);
	static void Apply(const MsgMonopolyMap &msg);
	static void Apply(const MsgMonopolyMove &msg);
	static void Apply(const MonopolyNotifyDailyReward &msg);
	static void Apply(const MonopolyGetDailyReward &msg);

	static bool IsLastMission() { return missionId == mission_rewards.Size(); }

	// The size of the board in cells.
	static inline PerPlayer<int32_t> row = 6, col = 10;
	// The last cell of the board.
	static inline PerPlayer<int32_t> finalPos = 0;
	// The cells with flags.
	static inline PerPlayer<List<int32_t>> pointers;
	// The cells with cards.
	static inline PerPlayer<List<int32_t>> rewards;

	// The page that shows the rewards of a throw.
	static inline Ref<Node> page;
	// The player's dice.
	static inline PerPlayer<int32_t> spinLeft = 0;
	// The progress towards the next die.
	static inline PerPlayer<int32_t> spinBarValue = 0;
	// The progress that brings the die.
	static inline PerPlayer<int32_t> spinBarTotal = 0;
	// Only scripts use it.
	static inline PerPlayer<int32_t> fishId = 0;
	// The cell of the player's piece.
	static inline PerPlayer<int32_t> chessIndex = 0;
	// The current mission, from 1 on.
	static inline PerPlayer<int32_t> missionId = 0;
	static inline PerPlayer<MonopolyRewards> finalRewards;
	// The relics' bonus on rewards.
	static inline PerPlayer<float> addition = 0;
	static inline PerPlayer<float> activityLeftSecond = 86400;

	// The number that was thrown last.
	static inline PerPlayer<int32_t> spin_num = 0;
	// The cells that this throw has led over.
	static inline PerPlayer<List<int32_t>> move_list;

	// The task of the day.
	static inline PerPlayer<int32_t> dailyTaskId = 0;
	// The throws that it takes.
	static inline PerPlayer<int32_t> dailyRewardTotalCount = 10;
	// Today's throws.
	static inline PerPlayer<int32_t> dailyRewardDayUseCount = 10;
	// Whether the player has taken its reward.
	static inline PerPlayer<bool> alreadyGet = true;
	static inline PerPlayer<float> dailyRewardLeftSeconds = 0;
	static inline PerPlayer<Obj<MonoPolyRewardItem>> dailyRewardItem = New<MonoPolyRewardItem>();

private:
	// The rewards of each mission.
	static inline PerPlayer<List<MonopolyRewards>> mission_rewards;
};
}
