#pragma once

#include "Rng.h"
#include "sandbox/account/Account.h"

namespace Rivu {
namespace Saved {
	// The fish that count for the next draw of the lottery.
	inline const SavedValue<int> LOTTERY_FISH_COUNT{"lotteryFishCount"};
	// The coins that they have put into the pool, in two sums. The client shows this one, in which lasers have fixed values.
	inline const SavedValue<int64_t> SHOWN_LOTTERY_POOL{"shownLotteryPool"};
	// What the pool is worth to this player, by which prizes are drawn.
	inline const SavedValue<int64_t> LOTTERY_POOL_VALUE{"lotteryPoolValue"};
}

// The lottery at the tables. A part of what bonus fish and bosses give goes into a pool; five of them earn a draw.
struct TableLottery {
	// `items` are those of the catch.
	static void AddToPool(Account &account, const Json &items);
	// Pays one of the six prizes and tells which; none when too few fish were caught.
	static Json Draw(Account &account, Rng &rng);
};
}
