#pragma once

#include "Account.h"

namespace Rivu {
struct Festival {
	// For players who did not begin here as newcomers, the note "festival" opens it.
	static bool IsOn(const Account &account, double now);
};
}
