/*
 * Turns each request of the events into one message, either to the table or to "game".
 */
#include "EventSender.h"

#include "NianMonster.h"
#include "client/net/NetSender.h"

namespace Rivu::NetSender {
REQUEST(NewbieRewardHuanqu) { SendTableMsg("table_call2", BestEffort("newbie_reward_huanqu")); }
REQUEST(RequestMonsterIntro) { SendFishMsg("game", "get_bigNianInfo"); }
REQUEST(RequestHistoryRankingInfo, Text date) { SendFishMsg("game", "big_nian_rank_info", {{"dtStr", date}}); }

void RequestGoldenPigRecord() { SendFishMsg("game", "get_golden_pig_lottery_record"); }
void ClaimNewbieTaskReward() { SendTableMsg("table_call2", OnceOnly("new_user_task_reward")); }

REQUEST(RequestMonsterReward, Text rewardType)
{
	// The version is held as text but sent as a number; text that is no number goes out as 0.
	const int32_t visit = Texts::ParseInt32(NianMonster::hunt().bigNianVersion).value_or(0);
	SendFishMsg("game", OnceOnly("server_big_nian_get_reward"), {{"rewardType", rewardType}, {"bigNianVersion", visit}});
}
}
