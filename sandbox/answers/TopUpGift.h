#pragma once

#include "Account.h"

namespace Rivu {
// A gift for purchases in a week.
struct TopUpGift {
	// Begins a new week, and mails the gift of the last one if it was earned and not taken.
	static void SettleWeek(Account &account, double now);
	// The data of its page.
	static Json Page(const Account &account, double now);
};
}
