#pragma once

#include "client/models/Destination.h"

namespace Rivu {
// Entering a table, and whether the player's cannon may fire there.
struct Logic {
	// In place of a room's id: the server chooses the room.
	static constexpr int ANY_ROOM = 0;
	// For `forceEnter`: whoever sits in that room already changes to another table of it.
	static constexpr bool ANOTHER_TABLE = true;

	// What the player lacks to enter a room.
	enum Obstacle { NO_OBSTACLE, CANNON, COINS };
	static Obstacle ObstacleTo(int roomId);
	// Leaves the current table first. A message tells of an obstacle.
	static void EnterRoom(int roomId, bool forceEnter = false);
	// Enters a room, but changes tables without a stop in the lobby.
	static void EnterGameRoom(int roomId, bool forceEnter = false);

	// Whether the player can pay for a shot with the current cannon. If not, the player is offered coins, or another cannon.
	static bool CanFire();
	// Prepares a shot by a tap on the table: replaces a locked weapon on display by the best available one. False as CanFire.
	static bool PrepareShot();
	// Selects the best weapon that the player can pay for.
	static void SetMaxWeapon();
	// The room for the next table.
	static int enterRoomId() { return Destination::table().roomId; }

private:
	static void Enter(const NextTable &next, bool forceEnter);
};
}
