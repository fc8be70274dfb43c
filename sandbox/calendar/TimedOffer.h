#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// An offer that lasts for some time from the player's first look at it. A saved value tells when it ends.
struct TimedOffer {
	// Before the first look, this moment counts as that. A clock that once stood ahead does not prolong the offer.
	static int64_t EndTime(const Account &account, double now, const SavedValue<int64_t> &end, int64_t seconds);
	// Saves that the player has seen the offer, and returns when it ends.
	static int64_t Start(Account &account, double now, const SavedValue<int64_t> &end, int64_t seconds);
};
}
