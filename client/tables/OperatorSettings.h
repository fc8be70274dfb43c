#pragma once

#include "engine/core/Map.h"

// What the operators set for all players, in the file cj_public. Only scripts ask for it. Rewards are counts by item.
namespace Rivu::Config {
bool IsUseFishMedal();
Map<int, int> WeekMemberReward();
Map<int, int> RealNameAuthReward();
Text RealNameAuthUrl();
int CloudId();
Text BIReportUrl();
// What a player must have paid for this VIP level.
int vipRecharge(int vipLevel);
}
