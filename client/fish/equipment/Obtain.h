#pragma once

#include "PerPlayer.h"

namespace Rivu {
// Says where a skin or wings are to be had, and leads there when it is open: `way` is the text's key.
void Obtain(const Text &way, int thing);

// What he looks for, until it has been shown where he was led.
struct Sought {
	static inline PerPlayer<int> thing = 0;
};
}
