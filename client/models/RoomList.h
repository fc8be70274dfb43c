#pragma once

#include "client/core/PerPlayer.h"
#include "client/messages/LobbyMessages.h"

namespace Rivu {
// Where the player goes from here.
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

// The kinds of rooms that the server offers, and what each of them asks for.
class RoomList {
public:
	struct RoomInfo {
		int32_t roomId = 0;
		Text roomName;
		int64_t minGold = 0;
		int32_t minWeapon = 0;
	};

	// Replaces the list. Of two rooms with the same id the later one counts.
	static void Init(const RoomListMessage &msg);
	// None for a room that the server does not offer.
	static const RoomInfo *GetRoomInfo(int32_t roomId) { return dict.Has(roomId) ? &dict.At(roomId) : nullptr; }

	// Whether the cannon is good enough for the room; false for a room that the server does not offer.
	static bool IsOpenFor(int32_t roomId, int weaponId)
	{
		const RoomInfo *room = GetRoomInfo(roomId);
		return room && weaponId >= room->minWeapon;
	}

	// The open room that asks for the best cannon; none before the server has sent the list.
	static const RoomInfo *DeepestFor(int weaponId);
	// The deepest room that is open for the cannon, and was closed for the one that the player had before.
	static const RoomInfo *OpenedBy(int weaponId, int weaponBefore);
	static const RoomInfo *OpenedBy(int weaponId) { return OpenedBy(weaponId, weaponId - 1); }

	static void GoTo(const NextTable &next) { destination = next; }
	// The player has come to a table or turned back.
	static void ForgetDestination() { destination = NextTable{}; }
	// Whether the player changes tables without a stop in the lobby.
	static bool SkipsLobby() { return destination().way != NextTable::THROUGH_LOBBY; }
	// Whether the lobby is only a stop on the way to a table.
	static bool PassesThroughLobby() { return SkipsLobby() || destination().roomId; }

	// The rooms by their id.
	static inline PerPlayer<Map<int32_t, RoomInfo>, RoomList> dict;
	static inline PerPlayer<NextTable, RoomList> destination;
};
}
