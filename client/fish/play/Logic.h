// Entering a table, and whether the player's cannon may fire there.
#pragma once

#include "PerPlayer.h"

namespace Rivu {
struct Logic {
	// `roomId` 0 means any room. Leaves the current table first; `forceEnter` also changes to another table of the same room.
	// A message tells why a room is locked.
	static void EnterRoom(int roomId, bool forceEnter = false);
	// Enters a room, but changes tables without a stop in the lobby.
	static void EnterGameRoom(int roomId, bool forceEnter = false);

	// The next table will be in this room; 0 for any.
	static void SetNextRoom(int roomId) { enterRoomId = roomId; }
	// Tells once which room was chosen.
	static int TakeNextRoom() { return std::exchange(enterRoomId, 0); }

	static bool CanFire();
	// Prepares a shot by a tap on the table: replaces a locked weapon on display by the best available one. False as CanFire.
	static bool PrepareShot();
	// Selects the best weapon that the player can pay for.
	static void SetMaxWeapon();

	// The room for the next table, 0 for any.
	static inline PerPlayer<int> enterRoomId = 0;

private:
	static void Enter(int roomId, bool forceEnter, bool isDirect);
};
}
