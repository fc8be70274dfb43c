// Rewards for VIPs and members.
#pragma once

#include "ScriptMessage.h"
#include "client/messages/RetiredGameData.h"

namespace Rivu {
// A VIP who returns gets a reward on each of seven days.
struct HighVipBackStatus : ScriptMessage {
	using DayInfo = RetiredGameData::HighVipBack::DayInfo;
	int32_t uidType = 0, leftSeconds = 0, dayIndex = 0;
	std::map<int32_t, DayInfo> days;
	void Read(const Json &in);
};

struct MsgHighVipBackStatus : Result<HighVipBackStatus> {
	// Filled by scripts.
	struct DayInfo : Shared {
		Text day;
		int32_t value = 0, state = 0;
	};
};

struct HighVipBackReward : ScriptMessage {
	int32_t dayIndex = 0;
	Rewards rewards;
	void Read(const Json &in);
};

struct MsgHighVipBackReward : Result<HighVipBackReward> {
	struct RewardItem : Shared {
		int32_t itemId = 0, itemCount = 0;
	};
};

// Items only.
struct SuperVipReward {
	int32_t code = 0;
	Rewards rewards;
	void Read(const Json &in);
};
using MsgSuperVipReward = Result<SuperVipReward>;

struct SuperVipTip {
	int32_t state = 0;
	void Read(const Json &in) { READ(in, state); }
};
using MsgSuperVipTip = Result<SuperVipTip>;

struct WeekMember {
	int32_t code = 0;
	void Read(const Json &in) { READ(in, code); }
};
using WeekMemReward = Result<WeekMember>;
}
