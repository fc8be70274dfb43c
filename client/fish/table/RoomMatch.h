#pragma once

#include "client/core/PerPlayer.h"
#include "engine/core/Texts.h"

namespace Rivu {
// A tournament among the players at the table. No server sends tournaments yet.
struct RoomTournament {
	static constexpr int NO_MATCH = -2;

	// Above 0 once the tournament has begun.
	int matchState = NO_MATCH;
	// The tournament's row in ct_timematch, which names the fish that count.
	int matchConfigId = 0;
};

// The tournament at the player's table.
struct RoomMatch {
	static void ReleaseRoomMatch() { current = RoomTournament(); }
	static bool HasBegun() { return current.matchState > 0; }
	// Minutes and seconds; hours are shown as minutes, too. All countdowns at the table write the time like this.
	static Text FormatTime(int secondsLeft);

	static inline PerPlayer<RoomTournament, RoomMatch> current;
};
}
