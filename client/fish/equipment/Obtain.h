#pragma once

#include "PerPlayer.h"

namespace Rivu {
// Tells where to get a skin or wings, and opens that window if available. `way` is the text key.
void Obtain(const Text &way, int thing);

// The item the player is looking for, until a window has shown it.
struct Sought {
	static inline PerPlayer<int> thing = 0;
};
}
