#pragma once

#include "OnePlayer.h"
#include "SmallGameMessages.h"

namespace Rivu {
// The task that all at a table have at once.
struct TreasureTask : Shared {
	static inline OnePlayer<bool> inTreasureTask = false;
	static inline OnePlayer<int32_t> leftTime = 0;
};
}
