#pragma once

#include "Vec.h"

namespace Rivu {
// Coins that pay nothing, for the shows of bosses and special weapons: from fish, or from anywhere.
struct GameEffectFakeCoin {
	// The sum that a group of coins adds to the counter of a boss's show. Other coins add nothing.
	struct CountedCoins {
		int64_t coins;
		int bossId;
	};
	static constexpr CountedCoins NOTHING{0, 0};
	// A `fishResId` of 0 picks a random fish that gives coins.
	static void PlayCoinEffect(int seatId, int fishResId, Vec2 pos, bool isRecovery, bool isRoundGain, CountedCoins counted = NOTHING);
	static void PlayFishPos(int seatId, float radius, float interval, bool isRecovery, bool isRoundGain);
	static void PlayRandomPosSingle(int seatId, Vec2 pos, float radius, bool isRecovery, bool isRoundGain);
	// Coins from a grid over the whole screen, each moved by up to `stray`.
	static void PlayAveragePos(int seatId, int columns, int rows, float stray, bool isRecovery, bool isRoundGain,
		CountedCoins counted = NOTHING);
	static int FakeFishInfo();
};
}
