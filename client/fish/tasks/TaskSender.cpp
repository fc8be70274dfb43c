/*
 * Wraps three requests that take no arguments: the record goes out as a fish message, both rewards
 * as table calls.
 */
#include "TaskSender.h"

#include "client/net/NetSender.h"

namespace Rivu::NetSender {
REQUEST(NewbieRewardHuanqu) { SendTableMsg("table_call2", BestEffort("newbie_reward_huanqu")); }

void RequestGoldenPigRecord() { SendFishMsg("game", "get_golden_pig_lottery_record"); }
void ClaimNewbieTaskReward() { SendTableMsg("table_call2", OnceOnly("new_user_task_reward")); }
}
