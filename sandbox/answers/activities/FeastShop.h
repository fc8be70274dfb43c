#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// The shop of the feast, which sells some things a day for cookies.
struct FeastShop {
	static Json ItemsToJson(const Account &account, double now);
};
}
