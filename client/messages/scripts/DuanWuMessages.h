// The dragon boat festival.
#pragma once

#include "ScriptMessage.h"

namespace Rivu {
struct DuanWuActiveInfo : ScriptMessage {
	int vipLevel = 0, boxCount = 0;
	// The first of these is a single time in spite of its name; it comes from the member
	// startTime.
	int64_t startTimes = 0, endTime = 0;
	bool hasGotVipBox = false;
	void Read(const Json &in);
};
using MsgDuanWuActiveInfo = Result<DuanWuActiveInfo>;

struct DuanWuActiveBuy : ScriptMessage {
	// Read from inside "res", as are the rewards, not from the top of the document.
	int superBoxCount = 0;
	Rewards rewards;
	void Read(const Json &in);
};
using MsgDuanWuActiveBuy = Result<DuanWuActiveBuy>;

// Serves both the lottery and the reward of the activity, since their documents have the same
// members.
struct DuanWuActiveReward : ScriptMessage {
	int actId = 0;
	Text zongziType;
	Rewards rewards;
	void Read(const Json &in);
};
using MsgDuanWuActiveLottery = Result<DuanWuActiveReward>;
using MsgDuanWuActiveReward = Result<DuanWuActiveReward>;

struct DuanWuSuperList : ScriptMessage {
	struct RewardData {
		// The date stays text as the server wrote it.
		Text rewardDate, userIcon, userName;
		int vip_level = 0, uLevel = 0;
		void Read(const Json &in) { READ(in, rewardDate, userIcon, userName, vip_level, uLevel); }
	};
	std::vector<RewardData> listData;
	void Read(const Json &in) { ReadRequiredMember(in, "rewardList", listData); }
};
using MsgDuanWuSuperList = Result<DuanWuSuperList>;
}
