// The requests of the events at a fish table.
#pragma once

#include "Texts.h"

namespace Rivu {
namespace NetSender {
	void NewbieRewardHuanqu();
	void RequestMonsterIntro();
	void RequestHistoryRankingInfo(Text date);
	void RequestMonsterReward(Text rewardType);
}
}
