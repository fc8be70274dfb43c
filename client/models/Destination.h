#pragma once

#include "client/core/PerPlayer.h"

namespace Rivu {
// A table, and the way there.
struct NextTable {
	enum Way {
		// To the lobby, and on from there if a room is chosen.
		THROUGH_LOBBY,
		AT_ONCE,
		// At once, into the room that a better cannon has just unlocked.
		INTO_UNLOCKED_ROOM,
	};

	// 0 if the server chooses the room.
	int roomId = 0;
	Way way = THROUGH_LOBBY;
};

// The table to which the player goes next.
struct Destination {
	static void Set(const NextTable &next) { table = next; }
	// The player has come to a table or turned back.
	static void Forget() { table = NextTable(); }
	// Whether the player changes tables without a stop in the lobby.
	static bool SkipsLobby() { return table().way != NextTable::THROUGH_LOBBY; }
	// Whether the lobby is only a stop on the way to a table.
	static bool PassesThroughLobby() { return SkipsLobby() || table().roomId; }

	static inline PerPlayer<NextTable, Destination> table;
};
}
