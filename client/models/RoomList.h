#pragma once

#include "LobbyMessages.h"
#include "PerPlayer.h"

namespace Rivu {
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

	// The player leaves the table for another one, not for the lobby.
	static void GoOnToNextTable() { destination = NEXT_TABLE; }
	// The player leaves the table for the room that a better cannon has just unlocked.
	static void GoOnToUnlockedRoom() { destination = UNLOCKED_ROOM; }
	static void GoToLobby() { destination = LOBBY; }
	// Whether the player is on the way to another table.
	static bool GoesOn() { return destination != LOBBY; }
	// The player asks for a seat, and has arrived. Tells whether this is the room that was just unlocked.
	static bool ArriveInUnlockedRoom() { return std::exchange(destination, LOBBY) == UNLOCKED_ROOM; }

	// The rooms by their id.
	static inline PerPlayer<Map<int32_t, RoomInfo>, RoomList> dict;

private:
	// Where the player goes from the table.
	enum Destination { LOBBY, NEXT_TABLE, UNLOCKED_ROOM };
	static inline PerPlayer<Destination> destination = LOBBY;
};
}
