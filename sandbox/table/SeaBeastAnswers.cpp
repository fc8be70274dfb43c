#include "SeaBeastHunt.h"
#include "sandbox/Answer.h"

namespace Rivu {
ANSWER("game_get_bigNianInfo")
{
	Feature<SeaBeastHunt>().OnVisitTimeAsked();
	Reply(Feature<SeaBeastHunt>().SeasonToJson());
}

ANSWER("game_big_nian_rank_info")
{
	Text dtStr;
	READ_REQUIRED(params, dtStr);
	Reply({{"userId", USER_ID}, {"rankInfo", Feature<SeaBeastHunt>().RankingsOf(dtStr)}});
}

ANSWER("game_server_big_nian_get_reward")
{
	const Json rewards = Feature<SeaBeastHunt>().ClaimReward();
	Reply({{"code", Sandbox::ResultCode(bool(rewards))}, {"userId", USER_ID}, {"rewards", rewards ? rewards : Json::Array()}});
}
}
