// What is asked in the events that come up at a table.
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
