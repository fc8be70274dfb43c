#pragma once

#include "TableEvents.h"
#include "client/core/PerPlayer.h"

namespace Rivu {
// The god of wealth's bag, as the server has told it last. He may appear later.
struct GodOfWealth {
	static void Grow(const GodOfWealthGrown &newBag)
	{
		bag = newBag;
		Raise(newBag);
	}

	static inline PerPlayer<GodOfWealthGrown, GodOfWealth> bag = GodOfWealthGrown{.level = 1, .value = 300, .maxValue = 5000};
};
}
