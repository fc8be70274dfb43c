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

	// Of two rooms with one number the later one counts.
	static void Init(const RoomListMessage &msg);
	// None for a room that is not offered.
	static const RoomInfo *GetRoomInfo(int32_t roomId) { return dict.Has(roomId) ? &dict.At(roomId) : nullptr; }

	// Whether that cannon may enter; not where no such room is offered.
	static bool IsOpenFor(int32_t roomId, int weaponId)
	{
		const RoomInfo *room = GetRoomInfo(roomId);
		return room && weaponId >= room->minWeapon;
	}

	// The dearest that is open with that cannon, none before the server has told.
	static const RoomInfo *BestFor(int weaponId);

	static inline PerPlayer<Map<int32_t, RoomInfo>> dict;
	// The table that is left makes way for another one, not for the lobby.
	static inline PerPlayer<bool> autoQuickStart = false;
	// A better cannon has just opened the room that is asked for next.
	static inline PerPlayer<bool> isUnlockNewRoom = false;
};
}
