#pragma once

#include "PerPlayer.h"

namespace Rivu {
// Tells where to get a skin or wings, and opens that window if there is one. The text also selects the window.
void Obtain(const Text &textKey, int itemId);

// The item the player is looking for, until a window has shown it.
struct Sought {
	static int Take() { return std::exchange(itemId, 0); }

	static inline PerPlayer<int> itemId = 0;
};
}
