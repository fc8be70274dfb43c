#pragma once

#include "LotteryMessages.h"
#include "client/core/GameRules.h"
#include "client/core/PerPlayer.h"

namespace Rivu {
struct GameData;

// The player's own draw. Only scripts read the seat and the user.
struct LotteryDrawn {
	static constexpr const char *EVENT = "lottery_result";
	int seatId = 0;
	Obj<LotteryTask::Reward> reward;
	int64_t userId = 0;
};

// Another player's draw.
struct LotteryDrawnByOthers {
	static constexpr const char *EVENT = "evt_lottery_tip";
	int seatId = 0, grade = 0;
	// The key of the prize in its grade.
	Text prize;
};

// The prize pool that the player's bonus fish fill. Five of them allow a draw.
struct Lottery : Shared {
	static constexpr int lotteryNeedFish = GameRules::FISH_PER_DRAW;

	static void Apply(const GameData &msg);
	// Counts a caught fish, whose `share` of coins goes into the pool.
	static void AddFish(int64_t share);
	// The pool has been drawn: counting begins anew.
	static void EmptyPool();
	static bool IsReady() { return lotteryFishNum >= lotteryNeedFish; }
	// By the amount in the pool, from 1 on. The table of lotteries has the prizes of each grade.
	static int GetCurLotteryGrade(int64_t pool);
	// The grade's smallest pool. Higher grades count as the last one.
	static int GetCurGradeThreshold(int grade);

	// The caught fish that count for the next draw.
	static inline PerPlayer<int, Lottery> lotteryFishNum = 0;
	// The value of what the caught fish have brought.
	static inline PerPlayer<int64_t, Lottery> lotteryPool = 0;
};
}
