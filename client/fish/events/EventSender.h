// The requests of the events at a fish table.
#pragma once

#include "engine/core/Texts.h"

namespace Rivu::NetSender {
// Only scripts send this one.
void NewbieRewardHuanqu();
void RequestMonsterIntro();
// Requests the hunts of a day like 20261231.
void RequestHistoryRankingInfo(Text date);
void RequestMonsterReward(Text rewardType);
// Requests the greatest and the latest wins of the golden pig.
void RequestGoldenPigRecord();
void ClaimNewbieTaskReward();
}
