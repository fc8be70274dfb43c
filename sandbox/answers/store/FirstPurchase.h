#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
struct FirstPurchase {
	// The lobby's pack, in the form of the shelf of packs.
	static Json Card(const Account &account);
};
}
