// The way to a table, and whether the own cannon may fire there.
#pragma once

#include "PerPlayer.h"

namespace Rivu {
// The way into a room, and whether the cannon may fire there.
struct Logic {
	// Any room for 0. At a table it is left first; `forceEnter` also leads from one table to another of the same kind.
	// Who may not go there is told why.
	static void EnterRoom(int roomId, bool forceEnter);
	// The same, but from table to table without a stay in the lobby.
	static void EnterGameRoom(int roomId, bool forceEnter);

	static bool CanFire();
	// The same for a tap on the water: who has only looked at a locked cannon goes on with his best.
	static bool MayFire();
	// Down to the best cannon that the player can pay.
	static void SetMaxWeapon();

	// The kind of room that the next table is looked for in, 0 for any.
	static inline PerPlayer<int> enterRoomId = 0;

private:
	static void Enter(int roomId, bool forceEnter, bool isDirect);
};
}
