#pragma once

#include "PearlMessages.h"
#include "PerPlayer.h"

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
	static inline PerPlayer<TimeLeft> lobbyCountDown;
	static int32_t LobbySeconds() { return int32_t(lobbyCountDown); }
	static inline PerPlayer<bool> isShowDock = false;
	// The side of its button at a table.
	static inline PerPlayer<bool> isLeft = false;
	// The task as it stands, and as it will once the last pearls have landed.
	static inline PerPlayer<std::optional<PearlGiftTaskInfo>> msgPearlGiftTaskInfo, fishCreatePearl;
	static inline PerPlayer<PearlPresentReward> msgPearlPresentReward;
	static inline PerPlayer<PearlBankruptGift> msgPearBankruptGift;
	static inline PerPlayer<PearlBankruptFreeGift> msgPearlBankruptFreeGift;
	// The offer has opened by itself, which it does once.
	static inline PerPlayer<bool> isOpenBankruptGift = false;
};
}
