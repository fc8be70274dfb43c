#pragma once

#include "sandbox/account/Account.h"
#include "sandbox/calendar/ServerDay.h"

namespace Rivu {
// The pigs of a colour. Each hammer breaks one.
struct PigRow {
	static constexpr int PIGS = 7;

	int hammers = 0;
	// For each pig the number of its prize, from 1 on, or 0 while it is whole.
	std::vector<int> prizes = std::vector<int>(PIGS);
	SAVED(hammers, prizes);

	// Without a hammer none can be broken.
	bool CanBreak(int pig) const { return hammers > 0 && pig >= 0 && pig < PIGS && !prizes[pig]; }
};

// The golden and the silver pigs of a week. Missions bring the hammers, which can be used on its last day.
struct LuckyPigs {
	static constexpr int SMASH_DAY = ServerDay::SUNDAY;
	// Messages have these numbers.
	enum Color { GOLD = 1, SILVER };

	PigRow gold{}, silver{};
	SAVED(gold, silver);

	PigRow &RowOf(Color color) { return color == GOLD ? gold : silver; }
	bool HasHammers() const { return gold.hammers || silver.hammers; }
	// Breaks a pig, and returns the coins in it, which the caller has to book. Some pigs are empty.
	int64_t Break(const Account &account, Color color, int pig);
	// Breaks pigs with all hammers that are left, for a player who has not used them in time.
	int64_t BreakAll(const Account &account);
};
}
