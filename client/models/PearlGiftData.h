#pragma once

#include "PearlMessages.h"
#include "client/core/PerPlayer.h"

namespace Rivu {
// The task that pearls complete, at tables and machines, and the offer to a player without coins.
struct PearlGiftData : Shared {
	static bool IsRunning() { return msgPearlGiftTaskInfo && msgPearlGiftTaskInfo->countdown_sec > 0; }
	// Until the task is over; 0 while none runs.
	static TimeLeft TaskTimeLeft() { return IsRunning() ? msgPearlGiftTaskInfo->countdown_sec : TimeLeft(); }

	// Whether the task runs for a player of this level.
	static bool IsOpenAt(int level) { return IsRunning() && level >= msgPearlGiftTaskInfo->layer_limit; }

	// Null while none runs.
	static const TaskInfo *RunningTask() { return IsRunning() ? &msgPearlGiftTaskInfo()->taskInfo : nullptr; }

	// The task whose gift can be claimed, if there is one.
	static const TaskInfo *DueTask()
	{
		const TaskInfo *task = RunningTask();
		return task && !task->AreAllDone() && task->current_peal_count >= task->require_peal_count ? task : nullptr;
	}

	static bool IsGiftDue() { return DueTask(); }

	static bool HasBankruptGift()
	{
		return msgPearBankruptGift.isOpen && msgPearBankruptGift.countdown > 0 && !msgPearBankruptGift.giftList.empty();
	}

	// The offer's packs: one for coupons, and one that is free after that purchase. Null when there is none.
	static const MsgPearBankruptGiftInfo *PaidPack() { return PackAt(0); }
	static const MsgPearBankruptGiftInfo *FreePack() { return PackAt(1); }

	// For the checks in sandbox/messages.
	static int LobbySeconds() { return int(lobbyCountDown); }

	static void Apply(const PearlGameShowDock &msg) { isShowDock = msg.isOpen; }
	// The player has claimed the gift, and the next task begins. Or the server has refused.
	static void Apply(const PearlPresentReward &msg);
	static void Apply(const PearlBankruptGift &msg) { msgPearBankruptGift = msg; }
	static void Apply(const PearlBankruptFreeGift &msg) { msgPearlBankruptFreeGift = msg; }
	static void ReadLobbyCountdown(const Json &notice) { ReadRequiredMember(notice, "countdown_sec", lobbyCountDown.Mutable()); }

	// The message tells the whole task.
	static void SetTask(const PearlGiftTaskInfo &task)
	{
		msgPearlGiftTaskInfo = task;
		fishCreatePearl = std::nullopt;
	}

	// The message tells what a single fish or spin has dropped. The task counts these pearls when they have landed.
	static void AddDrop(const PearlGiftTaskInfo &drop);

	// Adds the pearls that have landed to the task. False when their task is over.
	static bool CountLandedPearls()
	{
		if(!msgPearlGiftTaskInfo || !fishCreatePearl || fishCreatePearl->taskInfo.task_id != msgPearlGiftTaskInfo->taskInfo.task_id)
			return false;
		msgPearlGiftTaskInfo->taskInfo.current_peal_count = fishCreatePearl->taskInfo.current_peal_count;
		return true;
	}

	static void MarkOfferOpened() { isOpenBankruptGift = true; }

	static void EndActivity()
	{
		msgPearlGiftTaskInfo = std::nullopt;
		fishCreatePearl = std::nullopt;
		isOpenBankruptGift = false;
	}

	// What the server has told last: for the lobby, whether the task has a button, the task, its last reward, and the offer.
	static inline PerPlayer<TimeLeft, PearlGiftData> lobbyCountDown;
	static inline PerPlayer<bool, PearlGiftData> isShowDock = false;
	static inline PerPlayer<std::optional<PearlGiftTaskInfo>, PearlGiftData> msgPearlGiftTaskInfo;
	static inline PerPlayer<PearlPresentReward, PearlGiftData> msgPearlPresentReward;
	static inline PerPlayer<PearlBankruptGift, PearlGiftData> msgPearBankruptGift;
	static inline PerPlayer<PearlBankruptFreeGift, PearlGiftData> msgPearlBankruptFreeGift;

	// The task as it will be once the last pearls have landed.
	static inline PerPlayer<std::optional<PearlGiftTaskInfo>, PearlGiftData> fishCreatePearl;
	// Whether the offer has opened by itself, which happens only once.
	static inline PerPlayer<bool, PearlGiftData> isOpenBankruptGift = false;
	// Whether the task's button stands on the left at a table. Only scripts change this.
	static inline PerPlayer<bool, PearlGiftData> isLeft = false;

private:
	static const MsgPearBankruptGiftInfo *PackAt(size_t index)
	{
		const auto &packs = msgPearBankruptGift.giftList;
		return HasBankruptGift() && index < packs.size() ? &packs[index] : nullptr;
	}

	static void SetCountdown(TimeLeft seconds);
};
}
