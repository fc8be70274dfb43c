#pragma once

#include "OnePlayer.h"
#include "SDKInterface.h"

namespace Rivu {
// Messages that the game may send to the phone, and the gift for allowing them.
struct PushGift : Shared {
	static inline OnePlayer<bool> pushFlag = false;
	// Whether the phone lets them through.
	static bool nativeFlag() { return SDKInterface::Inst().checkPushEnabled(); }
	static inline OnePlayer<int32_t> rewardState = 0;
	static inline OnePlayer<std::vector<int64_t>> coins, diamonds;
};
}
