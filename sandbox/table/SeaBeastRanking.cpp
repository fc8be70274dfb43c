#include "SeaBeastRanking.h"

#include "Rng.h"
#include "SeaBeastPrizes.h"
#include "sandbox/shared/Competition.h"

using namespace std;

namespace Rivu {
namespace {
	// The damage of players at other tables when everybody is there. In a weak hunt they have WEAKEST_FACTOR of that strength.
	constexpr int64_t RIVAL_DAMAGE[SeaBeastRanking::RIVALS] = {
		118'000'000, 104'000'000, 92'000'000, 31'000'000, 11'000'000, 3'500'000, 1'260'000, 420'000, 112'000, 21'000};
	constexpr double WEAKEST_FACTOR = 0.15;

	// Some ranked players are away, and others come in their place.
	vector<SeaBeastRanking::Hunter> RivalsAt(int64_t visitTime)
	{
		constexpr unsigned PLAYERS_PER_ABSENT = 6, REPLACEMENTS = 10;
		Rng rng{unsigned(visitTime)};
		const double strength = pow(WEAKEST_FACTOR, Competition::RivalStrength(visitTime));

		vector<SeaBeastRanking::Hunter> rivals;
		for(size_t i = 0; i < size(RIVAL_DAMAGE); ++i) {
			const int64_t usual = int64_t(double(RIVAL_DAMAGE[i]) * strength);
			const int64_t rivalDamage = usual * rng.Between(80, 120) / 100;
			const int64_t replacement = Account::USER_ID + 1 + int64_t(REPLACEMENTS * i + rng() % REPLACEMENTS);
			const bool comes = rng() % PLAYERS_PER_ABSENT && i < size(OtherPlayers::RANKED);
			rivals.push_back({rivalDamage, comes ? OtherPlayers::RANKED[i].UserId() : replacement});
		}
		return rivals;
	}

	void AddPrize(SeaBeastPrizes::List &prizes, int item, int64_t count)
	{
		auto known = ranges::find(prizes, item, &SeaBeastPrizes::Prize::item);
		if(known == prizes.end())
			prizes.push_back({item, count});
		else
			known->count += count;
	}
}

SeaBeastRanking SeaBeastRanking::Of(const Account &account, int64_t visitTime, const DamageByUser &damageAtTable,
	optional<int64_t> killerId)
{
	SeaBeastRanking ranking{.visitTime = visitTime, .hunters = RivalsAt(visitTime)};
	for(const auto &[userId, damage] : damageAtTable)
		ranking.hunters.push_back({damage, userId});
	ranges::sort(ranking.hunters, greater(), [](const Hunter &hunter) { return pair(hunter.damage, hunter.userId); });
	for(Hunter &hunter : ranking.hunters)
		hunter.profile = OtherPlayers::ProfileOf(account, hunter.userId);

	if(killerId) {
		ranking.lastBlow = {
			.userId = killerId,
			.profile = OtherPlayers::ProfileOf(account, *killerId),
			.prizes = SeaBeastPrizes::ToJson(SeaBeastPrizes::OfLastBlow(account)),
		};
	}
	return ranking;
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
}
