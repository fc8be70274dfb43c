#pragma once

#include "OnePlayer.h"
#include "PearlMessages.h"

namespace Rivu {
// The task that pearls fill, at tables and machines, and what was offered to a player without coins.
struct PearlGiftData : Shared {
	// Whether there is a task that still runs.
	static bool IsRunning() { return msgPearlGiftTaskInfo && msgPearlGiftTaskInfo->countdown_sec > 0; }
	// Whether its gift can be taken.
	static bool IsFull() { return IsRunning() && !msgPearlGiftTaskInfo->taskInfo.task_id.empty() && msgPearlGiftTaskInfo->taskInfo.current_peal_count >= msgPearlGiftTaskInfo->taskInfo.require_peal_count; }
	// Whether there is something to offer.
	static bool HasBankruptGift() { return msgPearBankruptGift.isOpen && msgPearBankruptGift.countdown > 0 && !msgPearBankruptGift.giftList.empty(); }

	// As the lobby is told.
	static inline OnePlayer<TimeLeft> lobbyCountDown;
	static int32_t LobbySeconds() { return int32_t(lobbyCountDown); }
	static inline OnePlayer<bool> isShowDock = false;
	// The side of its button at a table.
	static inline OnePlayer<bool> isLeft = false;
	// The task as it stands, and as it will once the last pearls have landed.
	static inline OnePlayer<std::optional<PearlGiftTaskInfo>> msgPearlGiftTaskInfo, fishCreatePearl;
	static inline OnePlayer<PearlPresentReward> msgPearlPresentReward;
	static inline OnePlayer<PearlBankruptGift> msgPearBankruptGift;
	static inline OnePlayer<PearlBankruptFreeGift> msgPearlBankruptFreeGift;
	// The offer has opened by itself, which it does once.
	static inline OnePlayer<bool> isOpenBankruptGift = false;
};
}
