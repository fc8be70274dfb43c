#pragma once

#include "Texts.h"

namespace Rivu {
// Where the player sits, as far as requests tell it. The table fills it in.
struct TableSeat {
	static inline bool playing = false;
	static inline int32_t roomId = 0;
	static inline int64_t tableId = 0;
	static inline int32_t seatId = 0;
};
}
