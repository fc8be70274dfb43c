#pragma once

namespace Rivu {
// Tells that a room has been unlocked, and leads there.
class UnlockFishRoomBox {
public:
	// The next seat is asked for in the new room.
	static inline bool isUnlockNewRoom = false;
};
}
