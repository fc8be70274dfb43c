#pragma once

namespace Rivu {
// The kinds of rooms with tables, as servers number them.
struct RoomKind {
	// A room has a number of its own, which adds four digits to that of its kind.
	static constexpr int ROOMS_OF_A_KIND = 10'000;
	enum {
		SHALLOW_BAY = 28001,
		CORAL_GARDEN = 28002,
		SUNKEN_CITY = 28003,
		DRAGON_GORGE = 28004,
		STORM_OCEAN = 28005,
		ABYSS = 28006,
		ARENA = 28010
	};
};
}
