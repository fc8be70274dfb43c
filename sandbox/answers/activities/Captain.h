#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// A die and a wheel, once a day each, which multiply some coins.
struct Captain {
	static Json Page(const Account &account, double now, int64_t endTime);
};
}
