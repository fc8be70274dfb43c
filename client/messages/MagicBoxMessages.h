// The magic box of the activities: one of thirty boxes is opened at a time.
#pragma once

#include "client/core/TimeLeft.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// The boxes, and how often the player can open one.
struct MagicBoxInfo {
	static constexpr int BOXES = 30;
	bool isOpen = true;
	// The boxes that are still closed.
	std::vector<int> canUsePos;
	bool isRoundEnd = false;
	int slotTimes = 0;
	bool hasGotSlotTime = false;
	TimeLeft dayLeftSeconds;
	void Read(const Json &in);
};
using MsgMagicBoxInfo = Result<MagicBoxInfo>;

struct magicRewardItem {
	int64_t count = 0;
	Text name;
	void Read(const Json &in) { READ(in, count, name); }
};

struct rewardItem {
	int pos = 0, unlockday = 0;
	magicRewardItem reward;

	void Read(const Json &in)
	{
		READ(in, pos, unlockday);
		READ_REQUIRED(in, reward);
	}
};

struct MagicRewardList {
	std::vector<rewardItem> rewardArr;
	void Read(const Json &in) { ReadRequiredMember(in, "res", rewardArr); }
};
using MsgMagicRewardList = Result<MagicRewardList>;

// The opened box; `pos` is 0 when the server names none.
struct magicSlotResult {
	int pos = 0;
	bool isRoundEnd = false;
	magicRewardItem reward;
	void Read(const Json &in);
};

struct MagicSlotAnswer {
	magicSlotResult slotResult;
	void Read(const Json &in) { ReadMember(in, "res", slotResult); }
};
using MsgMagicSlotResult = Result<MagicSlotAnswer>;
}
