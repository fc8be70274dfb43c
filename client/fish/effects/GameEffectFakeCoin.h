#pragma once

#include "Vec.h"

namespace Rivu {
// Coins that pay nothing, for the shows of bosses and special weapons: from fish, or from anywhere.
struct GameEffectFakeCoin {
	// What all that fly at once tell together, each its share, and the boss whose show counts it. Others tell nothing.
	struct CountedCoins {
		int64_t coins;
		int bossId;
	};
	static constexpr CountedCoins NOTHING{0, 0};
	// One that gives coins, for 0.
	static void PlayCoinEffect(int seatId, int fishResId, Vec2 pos, bool isRecovery, bool isRoundGain, CountedCoins told = NOTHING);
	static void PlayFishPos(int seatId, float radius, float interval, bool isRecovery, bool isRoundGain);
	static void PlayRandomPosSingle(int seatId, Vec2 randomPos, float radius, bool isRecovery, bool isRoundGain);
	// From a grid over the whole screen, each place up to so far aside.
	static void PlayAveragePos(int seatId, int row, int cow, float random, bool isRecovery, bool isRoundGain, CountedCoins told = NOTHING);
	static int FakeFishInfo();
};
}
