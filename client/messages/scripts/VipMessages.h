// Rewards for VIPs and members.
#pragma once

#include "ScriptMessage.h"
#include "client/messages/RetiredGameData.h"

namespace Rivu {
// A VIP who returns gets a reward on each of seven days.
struct HighVipBackStatus : ScriptMessage {
	using DayInfo = RetiredGameData::HighVipBack::DayInfo;
	int uidType = 0, leftSeconds = 0, dayIndex = 0;
	std::map<int, DayInfo> days;
	void Read(const Json &in);
};

struct MsgHighVipBackStatus : Result<HighVipBackStatus> {
	// Filled by scripts.
	struct DayInfo : Shared {
		Text day;
		int value = 0, state = 0;
	};
};

struct HighVipBackReward : ScriptMessage {
	int dayIndex = 0;
	Rewards rewards;
	void Read(const Json &in);
};

struct MsgHighVipBackReward : Result<HighVipBackReward> {
	struct RewardItem : Shared {
		int itemId = 0, itemCount = 0;
	};
};

// Items only.
struct SuperVipReward {
	int code = 0;
	Rewards rewards;
	void Read(const Json &in);
};
using MsgSuperVipReward = Result<SuperVipReward>;

struct SuperVipTip {
	int state = 0;
	void Read(const Json &in) { READ(in, state); }
};
using MsgSuperVipTip = Result<SuperVipTip>;

struct WeekMember {
	int code = 0;
	void Read(const Json &in) { READ(in, code); }
};
using WeekMemReward = Result<WeekMember>;
}
