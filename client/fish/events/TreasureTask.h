#pragma once

#include "SmallGameMessages.h"

namespace Rivu {
// The task that all at a table have at once.
struct TreasureTask : Shared {
	static inline bool inTreasureTask = false;
	static inline int32_t leftTime = 0;
};
}
