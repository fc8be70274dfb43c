/*
 * Sends the feast's requests: claiming and exchanging are marked OnceOnly, as they pay out, while
 * the reminder goes as a table message with BestEffort.
 */
#include "FeastSender.h"

#include "client/net/NetSender.h"

namespace Rivu::NetSender {
void ClaimFeastTaskReward(const Json &taskId)
{
	SendFishMsg("activity_fish", OnceOnly("theme_get_task_reward"), {{"theme_task_id", taskId}});
}

void ExchangeFeastReward(const Json &rewardId)
{
	SendFishMsg("activity_fish", OnceOnly("theme_exchange_reward"), {{"theme_exchange_id", rewardId}});
}

void SetFeastReminder(const Json &rewardId, bool isOn)
{
	SendTableMsg("activity_fish", BestEffort("theme_set_moduletip"), {{"theme_exchange_id", rewardId}, {"isOn", isOn}});
}
}
