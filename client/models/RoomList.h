#pragma once

#include "client/core/PerPlayer.h"
#include "client/messages/LobbyMessages.h"

namespace Rivu {
// The kinds of rooms that the server offers, and what each of them asks for.
class RoomList {
public:
	struct RoomInfo {
		int roomId = 0;
		Text roomName;
		int64_t minGold = 0;
		int minWeapon = 0;
	};

	// Replaces the list. Of two rooms with the same id the later one counts.
	static void Init(const RoomListMessage &msg);
	// None for a room that the server does not offer.
	static const RoomInfo *GetRoomInfo(int roomId) { return dict.Has(roomId) ? &dict.At(roomId) : nullptr; }

	// Whether the cannon is good enough for the room; false for a room that the server does not offer.
	static bool IsOpenFor(int roomId, int weaponId)
	{
		const RoomInfo *room = GetRoomInfo(roomId);
		return room && weaponId >= room->minWeapon;
	}

	// The open room that asks for the best cannon; none before the server has sent the list.
	static const RoomInfo *DeepestFor(int weaponId);
	// The deepest room that is open for the cannon, and was closed for the one that the player had before.
	static const RoomInfo *OpenedBy(int weaponId, int cannonBefore);
	static const RoomInfo *OpenedBy(int weaponId) { return OpenedBy(weaponId, weaponId - 1); }

	// The rooms by their id.
	static inline PerPlayer<Map<int, RoomInfo>, RoomList> dict;
};
}
