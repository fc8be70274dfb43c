#pragma once

#include "Rng.h"
#include "sandbox/account/Account.h"

namespace Rivu {
// The lottery at the tables. A part of what bonus fish and bosses give goes into a pool; five of them earn a draw.
struct TableLottery {
	// The fish that count for the next draw.
	static inline const SavedValue<int> FISH_COUNT{"lotteryFishNum"};
	// What they have put into the pool, in two sums. The client shows this one, in which lasers have fixed values.
	static inline const SavedValue<int64_t> SHOWN_POOL{"lotteryPool"};
	// What the pool is worth to this player, by which prizes are drawn.
	static inline const SavedValue<int64_t> POOL_VALUE{"lotteryWorth"};

	// `items` are those of the catch.
	static void AddToPool(Account &account, const Json &items);
	// Pays one of the six prizes and tells which; none when too few fish were caught.
	static Json Draw(Account &account, Rng &rng);
};
}
