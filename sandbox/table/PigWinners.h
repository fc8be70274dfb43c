#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// The list of those who have won coins out of the Golden Pig's pools.
struct PigWinners {
	struct Win {
		Text name;
		int vip = 0;
		// On the server's clock.
		int64_t winTime = 0;
		int64_t coins = 0;
		// The least stake of the room.
		int stake = 0;
		// The win's share of the pool, in percent.
		int64_t share = 0;
		SAVED(name, vip, winTime, coins, stake, share);
	};

	static void Add(Account &account, const Win &newest);
	// The highest win, and all others.
	static Json ToJson(const Account &account, int64_t now);
};
}
