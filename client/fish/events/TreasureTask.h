#pragma once

#include "PerPlayer.h"
#include "SmallGameMessages.h"

namespace Rivu {
// The treasure race of all players at a table.
struct TreasureTask : Shared {
	static inline PerPlayer<bool> inTreasureTask = false;
	static inline PerPlayer<int32_t> leftTime = 0;
};
}
