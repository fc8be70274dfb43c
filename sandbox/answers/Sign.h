#pragma once

#include "Books.h"

namespace Rivu {
// The month's sign-in.
struct SignIn {
	// The day's reward is still to be had.
	static bool IsDue(const Books &books, double now);
};
}
