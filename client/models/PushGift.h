#pragma once

#include "PerPlayer.h"
#include "SDKInterface.h"

namespace Rivu {
// Push messages, and the gift for allowing them.
struct PushGift : Shared {
	static inline PerPlayer<bool> pushFlag = false;
	// Whether the phone allows push messages.
	static bool nativeFlag() { return SDKInterface::Inst().checkPushEnabled(); }
	static inline PerPlayer<int32_t> rewardState = 0;
	static inline PerPlayer<std::vector<int64_t>> coins, diamonds;
};
}
