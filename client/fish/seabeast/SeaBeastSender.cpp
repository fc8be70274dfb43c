/*
 * Sends the player's requests about the hunt to the server; the responses arrive in
 * SeaBeastHandler.cpp.
 */
#include "SeaBeastSender.h"

#include "NianMonster.h"
#include "client/net/NetSender.h"

namespace Rivu::NetSender {
REQUEST(RequestMonsterIntro) { SendFishMsg("game", "get_bigNianInfo"); }
REQUEST(RequestHistoryRankingInfo, Text date) { SendFishMsg("game", "big_nian_rank_info", {{"dtStr", date}}); }

REQUEST(RequestMonsterReward, Text rewardType)
{
	// The version outlasts the hunt's end, but not a change of table. Text that is no number
	// becomes 0.
	const int visit = Texts::ParseInt32(NianMonster::hunt().bigNianVersion).value_or(0);
	SendFishMsg("game", OnceOnly("server_big_nian_get_reward"), {{"rewardType", rewardType}, {"bigNianVersion", visit}});
}
}
