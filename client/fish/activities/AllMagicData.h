#pragma once

#include "ActivityMessages.h"
#include "Box.h"
#include "PerPlayer.h"

namespace Rivu {
// The magic box: its thirty places as the server last told them, what lies in them, and the one that has just opened.
class AllMagicData : public Shared {
public:
	AllMagicData();
	// Whoever has pressed its button wants to see the prizes, too.
	void ChangeIsClickOpenBtn(Args) { isClickOpenBtn = true; }

	static bool IsOpen() { return msgMagicBoxInfo && msgMagicBoxInfo->isOpen; }
	static int FreePlaces() { return msgMagicBoxInfo ? int(msgMagicBoxInfo->canUsePos.size()) : 0; }
	static int PrizeCount() { return int(msgMagicRewardList.rewardArr.size()); }
	static int OpenedPlace() { return msgMagicSlotResult.slotResult.pos; }

	// None before the first answer.
	static inline PerPlayer<std::optional<MagicBoxInfo>> msgMagicBoxInfo;
	static inline PerPlayer<MagicRewardList> msgMagicRewardList;
	static inline PerPlayer<MagicSlotResult> msgMagicSlotResult;
	// What it has brought.
	static inline PerPlayer<Rewards> won;
	static inline PerPlayer<bool> isClickOpenBtn = false;
};
}
