#pragma once

#include "Account.h"

namespace Rivu {
struct SharkHunt {
	// The data of the page for a hunt that ends then.
	static Json Page(const Account &account, int64_t end);
};
}
