#pragma once

#include "PearlMessages.h"
#include "PerPlayer.h"

namespace Rivu {
// The task that pearls complete, at tables and machines, and the offer to a player without coins.
struct PearlGiftData : Shared {
	static bool IsRunning() { return msgPearlGiftTaskInfo && msgPearlGiftTaskInfo->countdown_sec > 0; }

	// Whether the task's gift can be collected.
	static bool IsFull()
	{
		if(!IsRunning())
			return false;
		const TaskInfo &task = msgPearlGiftTaskInfo->taskInfo;
		return !task.task_id.empty() && task.current_peal_count >= task.require_peal_count;
	}

	static bool HasBankruptGift()
	{
		return msgPearBankruptGift.isOpen && msgPearBankruptGift.countdown > 0 && !msgPearBankruptGift.giftList.empty();
	}

	static int32_t LobbySeconds() { return int32_t(lobbyCountDown); }

	// Countdown for the lobby.
	static inline PerPlayer<TimeLeft> lobbyCountDown;
	static inline PerPlayer<bool> isShowDock = false;
	// The side of the task's button at a table.
	static inline PerPlayer<bool> isLeft = false;
	// The task as it stands, and as it will be once the last pearls have landed.
	static inline PerPlayer<std::optional<PearlGiftTaskInfo>> msgPearlGiftTaskInfo, fishCreatePearl;
	static inline PerPlayer<PearlPresentReward> msgPearlPresentReward;
	static inline PerPlayer<PearlBankruptGift> msgPearBankruptGift;
	static inline PerPlayer<PearlBankruptFreeGift> msgPearlBankruptFreeGift;
	// Whether the offer has opened by itself, which happens only once.
	static inline PerPlayer<bool> isOpenBankruptGift = false;
};
}
