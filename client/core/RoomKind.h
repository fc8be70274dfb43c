#pragma once

namespace Rivu {
// The kinds of rooms with tables, as servers number them.
struct RoomKind {
	// A room has a number of its own, which adds four digits to that of its kind.
	static constexpr int ROOMS_OF_A_KIND = 10'000;
	enum { SHALLOW_BAY = 28001, CORAL_GARDEN, SUNKEN_CITY, DRAGON_GORGE, STORM_OCEAN, ABYSS, ARENA = 28010 };
};
}
