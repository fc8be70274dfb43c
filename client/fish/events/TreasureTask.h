#pragma once

#include "PerPlayer.h"
#include "SmallGameMessages.h"

namespace Rivu {
// The task that all at a table have at once.
struct TreasureTask : Shared {
	static inline PerPlayer<bool> inTreasureTask = false;
	static inline PerPlayer<int32_t> leftTime = 0;
};
}
