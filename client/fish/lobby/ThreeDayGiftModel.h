#pragma once

#include "MsgBase.h"
#include "PerPlayer.h"

namespace Rivu {
// Gifts for a new player on three days, and what others have found in theirs.
struct ThreeDayGiftModel : Shared {
	static void ReqActInfo();
	static void ReqGetReward();
	// Asks for more lines while few are left.
	static void ReqLedInfo();
	// The next line; empty while none waits.
	static Text NextLed();

	// There is such a gift for him, and he can have it now.
	static bool IsDue() { return canShow && !isRewardGeted; }
	static inline PerPlayer<bool> canShow = false;
	// The day whose gift is next, or was taken today.
	static inline PerPlayer<int32_t> reward_day = 1;
	static inline PerPlayer<bool> isRewardGeted = false;
	// The window's other face.
	static inline PerPlayer<bool> isEndorse = false;
	static inline std::deque<Text> ledItems;
};
}
