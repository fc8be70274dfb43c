// The lists of the best hunters of this week, and of the hardest volleys of today and yesterday.
#include "SharkHunt.h"
#include "SharkPrizes.h"
#include "SharkRanking.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/OtherPlayers.h"

namespace Rivu {
namespace {
	Json RankingToJson(const Account &account, const SharkRanking &ranking)
	{
		Json rows = Json::Array();
		// The rows carry no rank; their order, best first, is the ranking.
		for(const SharkRanking::Hunter &hunter : ranking.hunters)
			rows.Append({{"uid", hunter.id}, {"un", OtherPlayers::ProfileOf(account, hunter.id).name}, {"score", hunter.score}});
		return rows;
	}
}

ANSWER("game_getCNYRank")
{
	const SharkHuntState hunt = SharkHunt::Settle(server);
	// Without a current run an empty one stands in. A length that is not positive gives a share of
	// 1, which avoids a division by zero.
	const Timetable::Run run = Timetable::CurrentRun(account, Now(), "chinese_new_year").value_or(Timetable::Run());
	const auto length = double(run.endTime - run.startTime);
	const double share = length > 0 ? (Now() - double(run.startTime)) / length : 1;
	const SharkRanking ranking = SharkRanking::OfWeek(hunt.totalDamage, share);

	Json rows = Json::Array();
	Json prizes = Json::Array();
	for(const auto &[id, score] : ranking.hunters) {
		auto [name, vip] = OtherPlayers::ProfileOf(account, id);
		// The size is read before the row is added, so ranks begin at 1, and hunters with equal
		// scores still get different ranks.
		rows.Append({{"userId", id}, {"rank", rows.Size() + 1},
			{"detail", {{"rankValue", score}, {"name", name}, {"vip", vip}, {"headUrl", ""}}}});
	}
	// Each rank has a list of prizes of its own, here with one entry: [[first], [second],
	// [third]].
	for(const Json &prize : SharkPrizes::WEEK.ToJson(account).Items())
		prizes.Append(Json::Array({prize}));

	// Rank 0 stands for a player who is not in the list, which is so until the first damage.
	const Json tabs = Json::Array({
		Json{{"myself", {{"score", hunt.totalDamage}, {"rank", ranking.PlayersRank().value_or(0)}}}},
		Json{{"rankDatas", rows}},
		Json{{"rankRewardForClientShow", prizes}},
	});
	Reply({{"userId", USER_ID}, {"reason", 0}, {"tabs", tabs}});
}

ANSWER("game_getCNYSingleDamageRank")
{
	const SharkHuntState hunt = SharkHunt::Settle(server);
	// With six hours left, 1 - 21600 / 86400 gives 0.75. The cast keeps the division from being
	// one of integers.
	const double elapsedShare = 1 - double(ServerDay::SecondsLeft(Now())) / ServerDay::DAY_SECONDS;
	const SharkRanking today = SharkRanking::OfDay(hunt.today.hardestVolley, hunt.today.day, elapsedShare);
	// Yesterday is over, so the default share of 1 applies. Day and volley are those with which
	// Settle ranks the player for the mail, so list and prize agree.
	const SharkRanking yesterday = SharkRanking::OfDay(hunt.hardestVolleyYesterday, hunt.today.day - 1);

	Reply({{"userId", USER_ID},
		{"res",
			{
				{"ownRank", today.PlayersRank().value_or(0)},
				{"ownScore", hunt.today.hardestVolley},
				{"nowTs", NowSeconds()},
				{"nowRanks", RankingToJson(account, today)},
				{"ysRanks", RankingToJson(account, yesterday)},
				{"everydaySuperRewardForClientShow", SharkPrizes::DAY.ToJson(account)},
			}}});
}
}
