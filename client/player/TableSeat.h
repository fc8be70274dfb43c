#pragma once

#include "client/core/GameRules.h"
#include "client/core/Owned.h"
#include "client/core/RoomKind.h"
#include "engine/core/Texts.h"

namespace Rivu {
struct Game;

// The player's seat, for requests. The table sets it.
struct TableSeat {
	// One of RoomKind.
	static int RoomKind() { return roomId() / RoomKind::ROOMS_OF_A_KIND; }
	static bool IsForNewcomers() { return RoomKind() <= RoomKind::SHALLOW_BAY; }
	static bool IsArena() { return RoomKind() >= RoomKind::ARENA; }
	// In rooms with drops other activities may take the lottery's place.
	static bool HasDrops() { return RoomKind() >= GameRules::FIRST_ROOM_WITH_DROPS; }
	static bool IsOwnSeat(int anySeatId) { return anySeatId == seatId(); }
	// 0 is nobody's seat, as that of a boss's banner, which plays alike for all players.
	static bool IsOthersSeat(int anySeatId) { return anySeatId && !IsOwnSeat(anySeatId); }

	// Whether the player has a seat.
	static inline Owned<bool, Game> playing = false;
	static inline Owned<int, Game> roomId = 0;
	static inline Owned<int64_t, Game> tableId = 0;
	static inline Owned<int, Game> seatId = 0;
};
}
