#pragma once

#include "Account.h"

namespace Rivu {
// The monthly sign-in.
struct MonthlySignIn {
	// Whether the day's reward can still be taken.
	static bool IsDue(const Account &account, double now);
};
}
