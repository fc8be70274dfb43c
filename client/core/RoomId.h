#pragma once

namespace Rivu {
// The rooms with tables, as servers number them. A table's own number begins with that of its room.
struct RoomId {
	enum { SHALLOW_BAY = 28001, CORAL_GARDEN, SUNKEN_CITY, DRAGON_GORGE, STORM_OCEAN, ABYSS, ARENA = 28010 };
};
}
