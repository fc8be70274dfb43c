// Requests of the feast, whose pages are in Lua: its tasks bring cookies, which buy rewards.
#pragma once

#include "engine/core/Json.h"

namespace Rivu::NetSender {
void ClaimFeastTaskReward(const Json &taskId);
void ExchangeFeastReward(const Json &rewardId);
// With a reminder, a red dot tells when the player can afford the reward.
void SetFeastReminder(const Json &rewardId, bool isOn);
}
