#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
struct MedalShelf {
	// The goods for medals, in the form of the list of goods.
	static Json ToJson(const Account &account);
};
}
