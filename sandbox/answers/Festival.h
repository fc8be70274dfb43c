#pragma once

#include "Books.h"

namespace Rivu {
struct Festival {
	// Who did not begin here as a newcomer has one when a note says so.
	static bool IsOn(const Books &books, double now);
};
}
