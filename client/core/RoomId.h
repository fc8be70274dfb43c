#pragma once

namespace Rivu {
// The server's ids of the rooms with tables. A table's number begins with the id of its room.
struct RoomId {
	enum { SHALLOW_BAY = 28001, CORAL_GARDEN, SUNKEN_CITY, DRAGON_GORGE, STORM_OCEAN, ABYSS, ARENA = 28010 };
};
}
