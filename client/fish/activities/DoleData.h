#pragma once

#include "GiftMessages.h"

namespace Rivu {
// Two packs of coins with a turn at the wheel, offered for a while to a player who has run out, or as the slots hall's deal.
struct DoleData : Shared {
	// The offer is asked for anew.
	static void Release();
	static bool IsRunning();
	// Seconds until it is over.
	static int64_t LeftTime();

	static inline std::optional<DoleUpdate> info;
	// Bought, and not yet drawn for.
	static inline std::optional<DoleUpdate::GiftInfo> buyGift;
	static inline std::optional<DoleLottery> win;
	// The server wanted it shown where nothing could open; the lobby does it next time.
	static inline int32_t showType = 0;
};
}
