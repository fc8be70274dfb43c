#pragma once

#include "Account.h"

namespace Rivu {
// The player's standing by purchases. It follows from the dollars paid, Saved::DOLLARS_PAID.
struct VipStatus {
	explicit VipStatus(const Account &account);
	// Whether the player may give items to others.
	bool CanGive() const;
	// In the form that clients read, where dollars are points.
	Json ToJson() const;

	int64_t dollars;
	int level;
	// The sums with which this level and the next one begin. For the highest, both are the same.
	int64_t levelDollars, nextLevelDollars;
};
}
