#pragma once

#include "PerPlayer.h"
#include "SDKInterface.h"

namespace Rivu {
// Messages that the game may send to the phone, and the gift for allowing them.
struct PushGift : Shared {
	static inline PerPlayer<bool> pushFlag = false;
	// Whether the phone lets them through.
	static bool nativeFlag() { return SDKInterface::Inst().checkPushEnabled(); }
	static inline PerPlayer<int32_t> rewardState = 0;
	static inline PerPlayer<std::vector<int64_t>> coins, diamonds;
};
}
