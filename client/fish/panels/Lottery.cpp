/*
 * Grades a lottery pool, and takes the player's fish count and pool from the game data that the
 * server sends.
 */
#include "Lottery.h"

#include "FishTables.h"
#include "GameDataMessage.h"
#include "Me.h"
#include "NetCenter.h"
#include "Reflect.h"

using namespace std;

namespace Rivu {
int32_t Lottery::GetCurLotteryGrade(int64_t pool)
{
	constexpr int64_t FROM[] = {100'000, 1'000'000, 2'000'000, 4'000'000, 12'000'000, 25'000'000};
	// In single precision, as servers count: 24,999,999 is enough.
	return 1 + int32_t(ranges::count_if(FROM, [&](int64_t least) { return float(pool) >= float(least); }));
}

int32_t Lottery::GetCurGradeThreshold(int32_t grade) { return grade < 1 ? 0 : Config::GetLotteryThreshold(min(grade, 7)); }

HANDLE("game_data", const MsgGameData &msg)
{
	// Data of another game leaves both numbers as they are.
	if(msg.gameId != FISH_GAME)
		return;
	Lottery::lotteryFishNum = msg.gdata.lotteryFishNum;
	Lottery::lotteryPool = msg.gdata.lotteryPool;
}

REFLECT(Lottery, Shared) { STATICS(lotteryNeedFish, lotteryFishNum, lotteryPool, GetCurLotteryGrade, GetCurGradeThreshold); }
}
