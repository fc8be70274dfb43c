#pragma once

#include "Books.h"

namespace Rivu {
// The monthly sign-in.
struct MonthlySignIn {
	// Whether the day's reward can still be taken.
	static bool IsDue(const Books &books, double now);
};
}
