#pragma once

#include "MsgBase.h"

namespace Rivu {
// Gifts for a new player on three days, and what others have found in theirs.
struct ThreeDayGiftModel : Shared {
	static void ReqActInfo();
	static void ReqGetReward();
	// Asks for more lines while few are left.
	static void ReqLedInfo();

	// There is such a gift for him.
	static inline bool canShow = false;
	// The day whose gift is next, or was taken today.
	static inline int32_t reward_day = 1;
	static inline bool isRewardGeted = false;
	// The window's other face.
	static inline bool isEndorse = false;
	static inline std::deque<Text> ledItems;
};
}
