/*
 * Answers the client's requests about the season. Each one that needs its state calls
 * Season::Settle first, so a run that has just ended is closed before anything is shown or paid.
 * An empty result becomes a refusal, except for the base info and the ranking, which send an empty
 * object when no season is open.
 */
#include "Season.h"
#include "sandbox/Answer.h"

namespace Rivu {
namespace {
	Json ResultOrError(const Json &res) { return res ? Json{{"res", res}} : Json{{"code", Sandbox::REFUSED}}; }
	// Empty rewards must stay empty here: wrapped in an object, they would pass as a result.
	Json RewardsOrError(const Json &rewards) { return ResultOrError(rewards ? Json{{"rewards", rewards}} : Json()); }
}

ANSWER("cmp_rank_competition_get_base_info")
{
	Reply({{"userId", USER_ID}, {"user_level_limit", 1}, {"res", Season::Settle(server).SeasonInfo()}});
}

ANSWER("cmp_rank_competition_get_rank_info") { Reply({{"res", Season::Settle(server).Ranking()}}); }

ANSWER("cmp_rank_competition_get_done_info") { Reply(ResultOrError(Season::Settle(server).Result())); }

ANSWER("cmp_rank_competition_get_last_done_info") { Reply(ResultOrError(Season::Settle(server).Result())); }

// Tells only by its code whether a result waits; the list itself comes from the requests above.
ANSWER("cmp_rank_competition_last_rank_pop") { Reply({{"code", Sandbox::ResultCode(bool(Season::Settle(server).Result()))}}); }

ANSWER("cmp_rank_competition_get_rule_desc")
{
	constexpr int SENTENCES = 6;
	Json rule = Json::Array();
	for(int i = 1; i <= SENTENCES; ++i)
		rule.Append("string_season_rule_" + std::to_string(i));
	Reply({{"res", {{"rule", rule}}}});
}

ANSWER("cmp_rank_competition_get_task_reward") { Reply(RewardsOrError(Season::Settle(server).ClaimTaskReward())); }

ANSWER("cmp_rank_competition_get_curr_rank_reward") { Reply(RewardsOrError(Season::Settle(server).ClaimRankReward())); }

ANSWER("cmp_rank_competition_get_last_rank_reward") { Reply(RewardsOrError(Season::Settle(server).ClaimRankReward())); }
}
