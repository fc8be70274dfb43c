// The activities of limited time that the server runs now, and the side game of the tables. A `code` other than 0 is a refusal.
#pragma once

#include "client/messages/paid/MsgGiftItem.h"
#include "client/net/MsgBase.h"

namespace Rivu {
struct ActivityItemData {
	// Data for the activity's own page.
	Json info;
	Text Id, name, icon;
	int isNew = 0, isOpen = 0;
	void Read(const Json &in);
};

struct ActivityUpdate {
	std::vector<ActivityItemData> info;
	void Read(const Json &in);
};
using MsgActivityUpdate = Result<ActivityUpdate>;

struct ActivityReward {
	int code = 0;
	Text activityId;
	// Only the gift for a top-up names its rewards.
	Rewards rewards;
	void Read(const Json &in);
};
using MsgActivityReward = Result<ActivityReward>;

// The side game that the table shows.
struct LotteryTypes {
	Text lotteryType;
	void Read(const Json &in) { ReadMember(in, "openType", lotteryType); }
};
using MsgLotteryTypes = Result<LotteryTypes>;
}
