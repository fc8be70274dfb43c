#include "SeaBeastRanking.h"

#include "SeaBeastPrizes.h"

using namespace std;

namespace Rivu {
namespace {
	void AddPrize(SeaBeastPrizes::List &prizes, int item, int64_t count)
	{
		auto known = ranges::find(prizes, item, &SeaBeastPrizes::Prize::item);
		if(known == prizes.end())
			prizes.push_back({item, count});
		else
			known->count += count;
	}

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

Json SeaBeastRanking::ToJson(const Account &account) const
{
	Json rows = Json::Array();
	int rank = 0;
	for(const Hunter &hunter : hunters) {
		SeaBeastPrizes::List prizes = SeaBeastPrizes::OfRank(account, ++rank, hunter.damage);
		Json row{
			{"userName", hunter.profile.name},
			{"userIcon", ""},
			{"vip_level", hunter.profile.vip},
			{"userId", hunter.userId},
			{"hasShareBuff", 0},
			{"damage", hunter.damage},
			{"rewards", SeaBeastPrizes::ToJson(prizes)},
		};
		if(hunter.userId == lastBlow.userId) {
			for(auto [item, count] : SeaBeastPrizes::OfLastBlow(account))
				AddPrize(prizes, item, count);
			row.Set("allRewards", SeaBeastPrizes::ToJson(prizes));
		}
		rows.Append(row);
	}

	return {
		{"catchUserId", lastBlow.userId.value_or(0)},
		{"catchUserVipLevel", lastBlow.profile.vip},
		{"catchUserName", lastBlow.profile.name},
		{"rewards", lastBlow.prizes},
		{"rank", rows},
	};
}

optional<int> SeaBeastRanking::RankOf(int64_t userId) const
{
	const auto hunter = ranges::find(hunters, userId, &Hunter::userId);
	return hunter == hunters.end() ? nullopt : optional(int(hunter - hunters.begin()) + 1);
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
