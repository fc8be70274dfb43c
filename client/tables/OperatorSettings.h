#pragma once

#include "engine/core/Map.h"

// What the operators set for all players, in the file cj_public. Only scripts ask for it. Rewards are counts by item.
namespace Rivu::Config {
bool IsUseFishMedal();
Map<int32_t, int32_t> WeekMemberReward();
Map<int32_t, int32_t> RealNameAuthReward();
Text RealNameAuthUrl();
int32_t CloudId();
Text BIReportUrl();
// What a player must have paid for this VIP level.
int32_t vipRecharge(int32_t vipLevel);
}
