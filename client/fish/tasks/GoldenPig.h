#pragma once

#include "GoldenPigMessages.h"
#include "client/core/PerPlayer.h"
#include "engine/core/Vec.h"

namespace Rivu {
// The prize of a caught pig.
struct PigPrize : PigBossKillReward {
	// The wallet event that holds the coins back until the show is over; 0 for another player's pig.
	int holdId = 0;

	// Whether the prize is doubled, or has the best symbol.
	bool IsGreat() const
	{
		constexpr int BEST_SYMBOL = 1;
		return isDoubled || std::ranges::count(reels, BEST_SYMBOL, &Reel::symbol);
	}
};

// The golden pig of three kinds of rooms: whether it is at the table, its prize pools, and the last prize.
struct GoldenPig : Shared {
	// The reels begin to turn for the player who has caught a pig.
	struct ReelsDue {
		static constexpr const char *EVENT = "game_pig_slot";
		int seatId = 0;
		// Where the pig was caught.
		Vec2 fishPos;
	};

	// The reels of a seat have stopped.
	struct ReelsStopped {
		static constexpr const char *EVENT = "game_pig_slot_end";
		int seatId = 0;
		int64_t coins = 0;
		int holdId = 0;
	};

	// Drops the pig, and the prizes that were not shown yet: the player leaves the table.
	static void GoldenPigRelease();
	static void OnGoldPigInfo(const PigBossInfo &msg);
	static void OnGoldPigStart(const GameCoLotteryPool &msg);
	static void OnGoldPigEnd() { inGoldenPig = false; }
	static void OnGoldPigLotteryPool(const GameCoLotteryPool &msg) { coLotteryPool = msg.lotteryPool; }
	static void OnGoldPigSlot(const PigBossKillReward &msg);

	// Whether the lobby shows the pools on its rooms.
	static void SetPoolsShown(bool isShown) { isShowLotteryPool = isShown; }

	// The oldest prize of that seat that has not been shown yet. Without one, for reels that a script starts, the last prize.
	static PigPrize TakePrize(int seatId);

	// The pool of a kind of room; 0 while it is unknown. All but Coral Garden and Sunken City have that of Storm Ocean.
	static int64_t PoolOf(int roomKind);
	// The pool at that index of the server's list.
	static int64_t PoolAt(int index);

	// Whether the pig is at this table.
	static inline PerPlayer<bool, GoldenPig> inGoldenPig = false;
	// Only scripts read it: `inGoldenPig` tells whether the pig is there.
	static constexpr int goldPigState = -1;
	static inline PerPlayer<bool, GoldenPig> isShowLotteryPool = false;
	// The pools of Coral Garden, Sunken City and Storm Ocean, as the server writes them.
	static inline PerPlayer<SharedList<Text>, GoldenPig> coLotteryPool;

	// The last prize. Scripts expect these values before the first one.
	static inline PerPlayer<PigPrize, GoldenPig> lastPrize = PigPrize{{
		.rewardChip = 110000,
		.reels = {{.symbol = 5, .coins = 30000}, {.symbol = 4, .coins = 30000}, {.symbol = 5, .coins = 50000}},
	}};

private:
	// The prizes that have not been shown yet, the oldest first.
	static inline PerPlayer<std::vector<PigPrize>> unshownPrizes;
};
}
