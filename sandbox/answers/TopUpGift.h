#pragma once

#include "Account.h"

namespace Rivu {
// A gift for purchases in a week.
struct TopUpGift {
	// The data of its page.
	static Json Page(Account &account, double now);
};
}
