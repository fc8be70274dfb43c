#pragma once

#include "client/core/PerPlayer.h"
#include "client/core/Raise.h"

namespace Rivu {
struct GodOfWealthBag {
	using Values = GodOfWealthBag;
	int level = 0, value = 0, maxValue = 0;
};

struct GodOfWealthGrown : GodOfWealthBag {
	static constexpr const char *EVENT = "god_of_wealth_up";
};

// The god of wealth's bag, as the server has told it last, else as it is at the beginning. He may appear later.
struct GodOfWealth {
	static void Grow(const GodOfWealthBag &newBag)
	{
		bag = newBag;
		Raise(GodOfWealthGrown{newBag});
	}

	static inline PerPlayer<GodOfWealthBag, GodOfWealth> bag = GodOfWealthBag{.level = 1, .value = 300, .maxValue = 5000};
};
}
