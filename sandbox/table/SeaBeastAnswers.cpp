/*
 * Answers the client's requests for the beast's visit times, a past ranking and the waiting
 * reward.
 */
#include "PastBeastHunts.h"
#include "SeaBeastHunt.h"
#include "SeaBeastReward.h"
#include "sandbox/Answer.h"

namespace Rivu {
ANSWER("game_get_bigNianInfo")
{
	// Has to come first: it may plan a visit, so that the reply can take it into account.
	Feature<SeaBeastHunt>().OnVisitTimeAsked();
	Reply(Feature<SeaBeastHunt>().SeasonToJson());
}

ANSWER("game_big_nian_rank_info")
{
	Text dtStr;
	READ_REQUIRED(params, dtStr);
	Reply({{"userId", USER_ID}, {"rankInfo", PastBeastHunts::RankingsOf(account, Now(), dtStr)}});
}

ANSWER("game_server_big_nian_get_reward")
{
	const Json rewards = SeaBeastReward::Claim(account);
	Reply({{"code", Sandbox::ResultCode(!rewards.IsEmpty())}, {"userId", USER_ID}, {"rewards", rewards}});
}
}
