// A reward for purchases in the new year.
#pragma once

#include "ScriptMessage.h"

namespace Rivu {
struct NewYearRechargeReward : ScriptMessage {
	struct Info1 {
		struct Info2 {
			int rechargeSum = 0;
			Text startTime, endTime;
			void Read(const Json &in) { READ(in, startTime, endTime); }
		};

		Text Id;
		bool isOpen = false;
	};
	Info1 info1;
	Info1::Info2 info2;
	// All that the server sends there, also what `info2` leaves out.
	Json tokenInfo;
	Map<int, int> infos;
	Rewards rewards;
	int rewardCharge = 0;
	NewYearRechargeReward() { code = -1; }
	void Read(const Json &in);
};
using MsgNewYearRechargeReward = Result<NewYearRechargeReward>;
}
