// Mammon's machine.
#pragma once

#include "ScriptMessage.h"

namespace Rivu {
struct MammonGetTotalInfo : ScriptMessage {
	struct ResClass {
		int left_slot_count = 0, state = 0;
		int charged = 0, left_seconds = 0;
		void Read(const Json &in) { READ(in, state, left_slot_count, charged, left_seconds); }
	};
	ResClass res;
	void Read(const Json &in) { READ_REQUIRED(in, res); }
};
using MsgMammonGetTotalInfo = Result<MammonGetTotalInfo>;

struct MammonRecentSlotRecord : ScriptMessage {
	struct ResClass {
		Text name;
		int64_t count = 0, seconds = 0;
		void Read(const Json &in) { READ(in, name, count, seconds); }
	};
	std::vector<ResClass> res;
	void Read(const Json &in) { READ_REQUIRED(in, res); }
};
using MsgMammonRecentSlotRecord = Result<MammonRecentSlotRecord>;

struct MammonSlotOnce : ScriptMessage {
	struct ResClass {
		using RewardsClass = MsgGrowUpRewardItemData;
		int rewardId = 0, state = 0;
		std::vector<RewardsClass> rewards;

		void Read(const Json &in)
		{
			READ(in, rewardId, state);
			READ_REQUIRED(in, rewards);
		}
	};
	ResClass res;
	void Read(const Json &in) { READ_REQUIRED(in, res); }
};
using MsgMammonSlotOnce = Result<MammonSlotOnce>;

// Data for the machine's page in the list of activities.
struct MsgMammonInfo {
	int big_slot_rewardid = 0;
	int64_t startTime = 0, endTime = 0;
	std::vector<int64_t> chips;

	void Read(const Json &in)
	{
		READ(in, big_slot_rewardid, startTime, endTime);
		READ_REQUIRED(in, chips);
	}
};
}
