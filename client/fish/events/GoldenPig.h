#pragma once

#include "PerPlayer.h"
#include "SmallGameMessages.h"

namespace Rivu {
// The golden pig of three kinds of rooms: whether it is about, what lies in its pools, and what the last one gave.
struct GoldenPig : Shared {
	static void GoldenPigRelease();
	static void OnGoldPigInfo(const PigBossInfo &msg);
	static void OnGoldPigStart(const GameCoLotteryPool &msg);
	static void OnGoldPigEnd();
	static void OnGoldPigLotteryPool(const GameCoLotteryPool &msg) { coLotteryPool = msg.lotteryPool; }
	static void OnGoldPigSlot(const PigBossKillReward &msg);

	// What a caught one gives, and what the own wallet waits for.
	struct Win : PigBossKillReward {
		int evtId = 0;
		// It counts twice, or shows the first of the symbols.
		bool IsGreat() const { return scoreDouble == 2 || lotteryList.IndexOf(1) >= 0; }
	};
	// The oldest one of that seat that nobody has shown yet; when there is none, what the last one gave.
	static Win TakeWin(int seatId);

	static inline PerPlayer<bool> inGoldenPig = false;
	static inline PerPlayer<int32_t> goldPigState = -1;
	// The lobby shows the pools on its rooms.
	static inline PerPlayer<bool> isShowLotteryPool = false;
	// Of Coral Garden, Sunken City and Storm Ocean, as the server writes them.
	static inline PerPlayer<List<Text>> coLotteryPool;
	// One of them; 0 while nobody has told it.
	static int64_t Pool(int index);

	// Three pictures, the coins below them, and all of it.
	static inline PerPlayer<List<int32_t>> slotList = List<int32_t>{5, 4, 5}, slotScore = List<int32_t>{30000, 30000, 50000};
	static inline PerPlayer<int64_t> slotRewardChip = 110000;
	static inline PerPlayer<int32_t> slotScoreDouble = 1;
	// The wallet's change that waits for the end of the show; 0 while somebody else's pig is shown.
	static inline PerPlayer<int32_t> goldPigEvtId = 0;

private:
	static inline PerPlayer<std::vector<Win>> waiting;
};
}
