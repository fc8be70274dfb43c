#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// Items without use for the player: a second cannon of a kind, a core for a grown Guardian, wings that are owned for
// good. The bag exchanges them for diamonds, and rewards ask here first, so that nobody wins one.
struct SpareItems {
	// How many cores make the Guardian grow.
	static constexpr int CORES_TO_GROW = 5;

	// How many of `count` have no use.
	static int64_t SpareCount(const Account &account, int itemId, int64_t count);

	static int64_t SpareCount(const Account &account, int itemId) { return SpareCount(account, itemId, account.Count(itemId)); }

	// The price of the exchange.
	static int64_t DiamondValue(int itemId, int64_t count);
	// Whether some of the pieces would have no use if the player got `more` of them.
	static bool WouldBeSpare(const Account &account, int itemId, int64_t more = 1);
	// A piece of that relic, or a laser when the relic is complete.
	static int RelicOrLaser(const Account &account, int relic);
	// The rewards as messages list them, with diamonds in place of items without use.
	static Json UsefulRewards(const Account &account, std::initializer_list<Account::Reward> rewards);
};
}
