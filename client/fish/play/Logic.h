// Entering a table, and whether the player's cannon may fire there.
#pragma once

#include "PerPlayer.h"

namespace Rivu {
struct Logic {
	// `roomId` 0 means any room. Leaves the current table first; `forceEnter` also changes to another table of the same room.
	// A message tells why a room is locked.
	static void EnterRoom(int roomId, bool forceEnter);
	// The same, but changes tables without a stop in the lobby.
	static void EnterGameRoom(int roomId, bool forceEnter);

	static bool CanFire();
	// The same for a tap on the table: a locked weapon on display is replaced by the best available one first.
	static bool MayFire();
	// Selects the best weapon that the player can pay for.
	static void SetMaxWeapon();

	// The room for the next table, 0 for any.
	static inline PerPlayer<int> enterRoomId = 0;

private:
	static void Enter(int roomId, bool forceEnter, bool isDirect);
};
}
