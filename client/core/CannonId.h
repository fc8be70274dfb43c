#pragma once

namespace Rivu {
// Cannons, from the weakest to the strongest.
struct CannonId {
	static constexpr int FIRST = 2101;
	static constexpr int WITH_SECOND_SKIN = 2114;
	static constexpr int FIRST_FORGED = 2136;
	// From this one on, fury lasts longer.
	static constexpr int WITH_LONGER_FURY = 2141;
	// From this one on, each day brings a summon.
	static constexpr int WITH_DAILY_SUMMON = 2147;
	// The last one unless the extended forge is open.
	static constexpr int LAST = 2149;
};

struct SkinId {
	// These two come with the cannons.
	static constexpr int FIRST = 1, SECOND = 2;
	static constexpr int OF_FIRST_PURCHASE = 100;
	// The rare skin that changes its look when upgraded.
	static constexpr int GUARDIAN = 109;
};
}
