// The requests of tasks and of the Golden Pig.
#pragma once

namespace Rivu::NetSender {
// Only scripts send this one.
void NewbieRewardHuanqu();
// Requests the greatest and the latest wins of the golden pig.
void RequestGoldenPigRecord();
void ClaimNewbieTaskReward();
}
