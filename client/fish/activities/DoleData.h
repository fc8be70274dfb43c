#pragma once

#include "GiftMessages.h"
#include "PerPlayer.h"

namespace Rivu {
// Two packs of coins with a turn at the wheel, offered for a while to a player who has run out, or as the slots hall's deal.
struct DoleData : Shared {
	// The offer is asked for anew.
	static void Release();
	static bool IsRunning();
	// Seconds until it is over.
	static int64_t LeftTime();

	static inline PerPlayer<std::optional<DoleUpdate>> info;
	// Bought, and not yet drawn for.
	static inline PerPlayer<std::optional<DoleUpdate::GiftInfo>> buyGift;
	static inline PerPlayer<std::optional<DoleLottery>> win;
	// Its coins, as the reward window shows them.
	static inline PerPlayer<Rewards> won;
	// The server wanted it shown where nothing could open; the lobby does it next time.
	static inline PerPlayer<int32_t> showType = 0;
};
}
