#include "PastBeastHunts.h"

using namespace std;

namespace Rivu {
namespace {
	// The account's file has the rankings by the times of the visits.
	struct SavedRankings {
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
	const SavedValue<SavedRankings> HUNTS{"beastHunts"};
}

vector<SeaBeastRanking> PastBeastHunts::Rankings(const Account &account) { return account.Read(HUNTS).rankings; }

void PastBeastHunts::Add(Account &account, const SeaBeastRanking &ranking)
{
	constexpr size_t MAX_HUNTS = 12;
	SavedRankings saved = account.Read(HUNTS);
	// A beast that is staged may come twice in a minute.
	erase_if(saved.rankings, [&](const SeaBeastRanking &known) { return known.visitTime == ranking.visitTime; });
	saved.rankings.push_back(ranking);
	while(saved.rankings.size() > MAX_HUNTS)
		saved.rankings.erase(saved.rankings.begin());
	account.Write(HUNTS, saved);
}

optional<double> PastBeastHunts::LastVisitTime(const Account &account)
{
	const vector<SeaBeastRanking> rankings = Rankings(account);
	return rankings.empty() ? nullopt : optional(double(rankings.back().visitTime));
}
}
