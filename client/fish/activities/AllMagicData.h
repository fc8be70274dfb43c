#pragma once

#include "client/core/PerPlayer.h"
#include "client/messages/MagicBoxMessages.h"
#include "client/messages/paid/MsgGiftItem.h"

namespace Rivu {
// A draw: the field that it has opened, from 1 on, and its prize; none if the field was not free.
struct MagicDraw {
	int field = 0;
	Rewards won = {};
};

// The magic box: its thirty fields as the server last sent them, their prizes, and the field that was opened last.
struct AllMagicData : Shared {
	// The button was pressed: the next answer also requests the prizes.
	static void ChangeIsClickOpenBtn() { isClickOpenBtn = true; }

	static void Apply(const MagicBoxInfo &msg) { msgMagicBoxInfo = msg; }
	static void Apply(const MagicRewardList &msg) { msgMagicRewardList = msg; }
	// The player has opened a field: books its prize, and takes the field and a draw.
	static void OnBoxOpened(const MagicSlotAnswer &msg);

	// Whether the player has pressed the button since the last answer: true once.
	static bool TakeClick() { return std::exchange(isClickOpenBtn.Mutable(), false); }
	// Null while the box is closed, and before the first answer.
	static const MagicBoxInfo *OpenBox() { return msgMagicBoxInfo && msgMagicBoxInfo->isOpen ? &*msgMagicBoxInfo() : nullptr; }
	static bool IsOpen() { return OpenBox(); }
	static int FreeFieldCount() { return msgMagicBoxInfo ? int(msgMagicBoxInfo->canUsePos.size()) : 0; }

	// For the checks in sandbox/messages.
	static int OpenedField() { return msgMagicSlotResult.field; }
	static int PrizeCount() { return int(msgMagicRewardList.rewardArr.size()); }

	// Empty before the first answer.
	static inline PerPlayer<std::optional<MagicBoxInfo>, AllMagicData> msgMagicBoxInfo;
	static inline PerPlayer<MagicRewardList, AllMagicData> msgMagicRewardList;
	// The last draw.
	static inline PerPlayer<MagicDraw, AllMagicData> msgMagicSlotResult;
	static inline PerPlayer<bool, AllMagicData> isClickOpenBtn = false;

private:
	// False if the field was not free.
	static bool UseField(int position);
};
}
