// The requests of the hunt for the Sea Beast.
#pragma once

#include "engine/core/Texts.h"

namespace Rivu::NetSender {
void RequestMonsterIntro();
// Requests the hunts of a day like 20261231.
void RequestHistoryRankingInfo(Text date);
void RequestMonsterReward(Text rewardType);
}
