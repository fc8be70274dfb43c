#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// Twelve prizes in a ring, and a few draws a day: a light runs round, and stops on a prize. Messages call it the lottery of the second
// anniversary.
struct LuckyStrike {
	static Json Page(const Account &account, double now, int64_t endTime);
};
}
