#pragma once

#include "PerPlayer.h"
#include "SmallGameMessages.h"

namespace Rivu {
// The golden pig of three kinds of rooms: whether it is at the table, its prize pools, and the last prize.
struct GoldenPig : Shared {
	// The prize of a caught pig, and the wallet event that holds it back.
	struct Win : PigBossKillReward {
		int evtId = 0;
		bool IsDoubled() const { return scoreDouble == 2; }
		// Whether the prize is doubled, or has the first symbol.
		bool IsGreat() const { return IsDoubled() || lotteryList.Has(1); }
	};

	// "game_pig_slot_end": the reels of a seat have stopped.
	struct ReelsStopped {
		int seatId = 0;
		int64_t coins = 0;
		int evtId = 0;
	};

	// Drops the pig, and the prizes that were not shown yet: the player leaves the table.
	static void GoldenPigRelease();
	static void OnGoldPigInfo(const PigBossInfo &msg);
	static void OnGoldPigStart(const GameCoLotteryPool &msg);
	static void OnGoldPigEnd();
	static void OnGoldPigLotteryPool(const GameCoLotteryPool &msg) { coLotteryPool = msg.lotteryPool; }
	static void OnGoldPigSlot(const PigBossKillReward &msg);

	// Whether the lobby shows the pools on its rooms.
	static void SetPoolsShown(bool isShown) { isShowLotteryPool = isShown; }

	// The oldest prize of that seat that has not been shown yet; without one, the last prize.
	static Win TakeWin(int seatId);

	// The pool of a kind of room; 0 while it is unknown. All but Coral Garden and Sunken City have that of Storm Ocean.
	static int64_t PoolOf(int roomKind);
	// The pool at that index of the server's list.
	static int64_t PoolAt(int index);

	// Whether the pig is at this table.
	static inline PerPlayer<bool, GoldenPig> inGoldenPig = false;
	// Always -1: `inGoldenPig` tells whether the pig is there. Only scripts read this one.
	static inline PerPlayer<int32_t, GoldenPig> goldPigState = -1;
	static inline PerPlayer<bool, GoldenPig> isShowLotteryPool = false;
	// The pools of Coral Garden, Sunken City and Storm Ocean, as the server writes them.
	static inline PerPlayer<List<Text>, GoldenPig> coLotteryPool;

	// Scripts read the last prize value by value. Until the first one, the values are an example.

	// The three symbols.
	static inline PerPlayer<List<int32_t>, GoldenPig> slotList = List<int32_t>{5, 4, 5};
	// The coins of each of these symbols.
	static inline PerPlayer<List<int32_t>, GoldenPig> slotScore = List<int32_t>{30000, 30000, 50000};
	// The coins of the whole prize.
	static inline PerPlayer<int64_t, GoldenPig> slotRewardChip = 110000;
	// 2 when the prize is doubled, else 1.
	static inline PerPlayer<int32_t, GoldenPig> slotScoreDouble = 1;
	// The wallet event that waits for the end of the show; 0 for another player's pig.
	static inline PerPlayer<int32_t, GoldenPig> goldPigEvtId = 0;

private:
	// The last prize, for a show at that seat. It pays nothing.
	static Win LastWin(int seatId);

	// The prizes that have not been shown yet, the oldest first.
	static inline PerPlayer<std::vector<Win>> unshownWins;
};
}
