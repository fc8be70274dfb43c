#pragma once

#include "client/core/PerPlayer.h"
#include "client/core/Raise.h"

namespace Rivu {
struct GodOfWealthGrown {
	static constexpr const char *EVENT = "god_of_wealth_up";
	int level = 0, value = 0, maxValue = 0;
};

// The god of wealth's bag, as the server has told it last, else as it is at the beginning. He may appear later.
struct GodOfWealth {
	static void Grow(const GodOfWealthGrown &newBag)
	{
		bag = newBag;
		Raise(newBag);
	}

	static inline PerPlayer<GodOfWealthGrown, GodOfWealth> bag = GodOfWealthGrown{.level = 1, .value = 300, .maxValue = 5000};
};
}
