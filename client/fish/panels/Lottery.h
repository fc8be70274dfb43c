#pragma once

#include "GameRules.h"
#include "PerPlayer.h"
#include "Shared.h"

namespace Rivu {
// What the player's bonus fish have put into his pool. With five of them he may draw.
struct Lottery : Shared {
	static constexpr int32_t lotteryNeedFish = GameRules::LOTTERY_FISH;

	static bool IsReady() { return lotteryFishNum >= lotteryNeedFish; }
	// 1 to 7, by what is in the pool; the prizes of each stand in the table of lotteries.
	static int32_t GetCurLotteryGrade(int64_t pool);
	// What its pool begins with; that of the last grade beyond it.
	static int32_t GetCurGradeThreshold(int32_t grade);

	static inline PerPlayer<int32_t> lotteryFishNum = 0;
	static inline PerPlayer<int64_t> lotteryPool = 0;
};
}
