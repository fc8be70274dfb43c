#pragma once

#include "client/core/PerPlayer.h"
#include "client/platform/SDKInterface.h"

namespace Rivu {
struct GameData;
struct PushGiftInfo;

// Push messages, and the gift for allowing them.
struct PushGift : Shared {
	// Whether the phone allows push messages.
	static bool nativeFlag() { return SDKInterface::Inst().checkPushEnabled(); }
	static void SetWanted(bool isOn) { pushFlag = isOn; }
	static void Apply(const GameData &msg);
	static void Apply(const PushGiftInfo &msg);
	static void MarkClaimed() { rewardState = 1; }
	static bool CanCollect() { return !rewardState && pushFlag && nativeFlag(); }

	// Whether the player wants push messages.
	static inline PerPlayer<bool, PushGift> pushFlag = false;
	// The server's number, which scripts read, too: above 0 once the gift has been claimed.
	static inline PerPlayer<int, PushGift> rewardState = 0;
	// Two amounts each: the least and the most that the gift contains.
	static inline PerPlayer<std::vector<int64_t>, PushGift> coins, diamonds;
};
}
