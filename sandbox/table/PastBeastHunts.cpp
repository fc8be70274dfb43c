#include "PastBeastHunts.h"

#include "engine/core/DateTime.h"

using namespace std;

namespace Rivu {
namespace {
	// The account's file has the rankings by the times of the visits.
	struct SavedRankings {
		// The oldest first.
		vector<SeaBeastRanking> rankings;

		void Read(const Json &in)
		{
			for(const auto &[visitTime, saved] : in.Members()) {
				SeaBeastRanking ranking{.visitTime = stoll(visitTime)};
				ranking.Read(saved);
				rankings.push_back(ranking);
			}
		}

		Json Write() const
		{
			Json saved = Json::Object();
			for(const SeaBeastRanking &ranking : rankings)
				saved.Set(to_string(ranking.visitTime), ranking.Write());
			return saved;
		}
	};
	const SavedValue<SavedRankings> BEAST_HUNTS{"beastHunts"};
}

Json PastBeastHunts::RankingsOf(const Account &account, double now, const Text &day)
{
	constexpr int LISTED_HOURS[] = {0, 4, 8, 12, 16, 20};
	// From the announcement of a visit to its end.
	constexpr double VISIT_SECONDS = 110;

	map<int64_t, SeaBeastRanking> rankings;
	const auto midnight = int64_t(DateTime::Parse(day, "yyyyMMdd").UtcToUnix());
	for(int hour : LISTED_HOURS) {
		const int64_t visitTime = midnight + hour * DateTime::HOUR_SECONDS;
		if(double(visitTime) < now - VISIT_SECONDS)
			rankings[visitTime] = SeaBeastRanking::Of(account, visitTime, {});
	}
	// The hunts that the player has seen replace made-up ones.
	for(const SeaBeastRanking &ranking : account.Read(BEAST_HUNTS).rankings) {
		if(DateTime::Utc(double(ranking.visitTime)).Format("yyyyMMdd") == day)
			rankings[ranking.visitTime] = ranking;
	}

	Json all = Json::Object();
	for(const auto &[visitTime, ranking] : rankings)
		all.Set(to_string(visitTime), ranking.ToJson());
	return all;
}

void PastBeastHunts::Add(Account &account, const SeaBeastRanking &ranking)
{
	constexpr size_t MAX_HUNTS = 12;
	SavedRankings saved = account.Read(BEAST_HUNTS);
	// A beast that is staged may come twice in a minute.
	erase_if(saved.rankings, [&](const SeaBeastRanking &known) { return known.visitTime == ranking.visitTime; });
	saved.rankings.push_back(ranking);
	while(saved.rankings.size() > MAX_HUNTS)
		saved.rankings.erase(saved.rankings.begin());
	account.Write(BEAST_HUNTS, saved);
}

optional<double> PastBeastHunts::LastVisitTime(const Account &account)
{
	const vector<SeaBeastRanking> rankings = account.Read(BEAST_HUNTS).rankings;
	return rankings.empty() ? nullopt : optional(double(rankings.back().visitTime));
}
}
