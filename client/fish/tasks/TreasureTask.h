#pragma once

#include "TreasureMessages.h"
#include "client/core/PerPlayer.h"
#include "client/core/TimeLeft.h"

namespace Rivu {
struct PlayerInfo;

// The treasure race of all players at a table.
struct TreasureTask : Shared {
	static void Apply(const MsgTreasureTask &msg);
	// Null when nobody has won, or the winner has left the table.
	static const PlayerInfo *Winner(const MsgTreasureTask &msg);
	// The server has sent no result in time, or the player has come to another table.
	static void MarkOver() { inTreasureTask = false; }

	// From the announcement of a race to its end.
	static inline PerPlayer<bool, TreasureTask> inTreasureTask = false;
	// The length of the whole race in seconds.
	static inline PerPlayer<int, TreasureTask> leftTime = 0;
	static inline PerPlayer<TimeLeft, TreasureTask> untilEnd;
};
}
