#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
struct Offers {
	// The pack for the first purchase, in the form of the shelf of packs.
	static Json FirstPurchase(const Account &account);
};
}
