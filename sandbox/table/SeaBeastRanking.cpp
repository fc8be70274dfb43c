/*
 * Builds the ranking of one visit from made-up rivals and the damage dealt at the player's table.
 * Of merges both, sorts them, and only then gives each hunter a profile and the prizes of the
 * rank, so that the result can be saved and shown later unchanged. ToJson and RankOf read that
 * finished list and rely on its order.
 */
#include "SeaBeastRanking.h"

#include "Rng.h"
#include "SeaBeastPrizes.h"
#include "client/core/GameRules.h"
#include "sandbox/shared/RivalScores.h"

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
		const double strength = pow(WEAKEST_FACTOR, RivalScores::RivalStrength(visitTime));

		vector<SeaBeastRanking::Hunter> rivals;
		for(size_t i = 0; i < size(RIVAL_DAMAGE); ++i) {
			const int64_t usual = int64_t(double(RIVAL_DAMAGE[i]) * strength);
			// At full strength, a roll of 80 makes 94,400,000 of 118,000,000, and 120 makes
			// 124,800,000 of 104,000,000, so neighbours can change places. The list is in no
			// reliable order until Of sorts it.
			const int64_t rivalDamage = usual * rng.Between(80, 120) / 100;
			// Each rival has ten numbers of their own, such as USER_ID + 21 to USER_ID + 30 for
			// `i` = 2, so no two replacements are the same user.
			const int64_t replacement = Account::USER_ID + 1 + int64_t(REPLACEMENTS * i + rng() % REPLACEMENTS);
			// About five in six come. The random number is drawn before `i` is checked, so each
			// rival takes as many draws as the others, however short the list of ranked players
			// is.
			const bool comes = rng() % PLAYERS_PER_ABSENT && i < size(OtherPlayers::RANKED);
			rivals.push_back({rivalDamage, comes ? OtherPlayers::RANKED[i].UserId() : replacement});
		}
		return rivals;
	}

	SeaBeastPrizes::List SumOf(SeaBeastPrizes::List prizes, const SeaBeastPrizes::List &more)
	{
		// 500 coins and 300 coins become one entry of 800 instead of two entries for the same
		// item.
		for(auto [item, count] : more) {
			const auto known = ranges::find(prizes, item, &SeaBeastPrizes::Prize::item);
			if(known == prizes.end())
				prizes.push_back({item, count});
			else
				known->count += count;
		}
		return prizes;
	}
}

SeaBeastRanking SeaBeastRanking::Of(const Account &account, int64_t visitTime, const DamageByUser &damageAtTable,
	optional<int64_t> killerId)
{
	SeaBeastRanking ranking{.visitTime = visitTime, .hunters = RivalsAt(visitTime)};
	for(const auto &[userId, damage] : damageAtTable)
		ranking.hunters.push_back({damage, userId});
	// For equal damage the higher user number comes first, so the order does not depend on chance.
	ranges::sort(ranking.hunters, greater(), [](const Hunter &hunter) { return pair(hunter.damage, hunter.userId); });

	const SeaBeastPrizes::List blowPrizes = SeaBeastPrizes::OfLastBlow(account);
	// Has to come before the loop, which puts `allPrizes` into this same object.
	if(killerId) {
		ranking.lastBlow = {
			.userId = killerId,
			.profile = OtherPlayers::ProfileOf(account, *killerId),
			.prizes = SeaBeastPrizes::ToJson(blowPrizes),
		};
	}

	int rank = 0;
	for(Hunter &hunter : ranking.hunters) {
		const SeaBeastPrizes::List prizes = SeaBeastPrizes::OfRank(account, ++rank, hunter.damage);
		hunter.profile = OtherPlayers::ProfileOf(account, hunter.userId);
		hunter.prizes = SeaBeastPrizes::ToJson(prizes);
		// Without a killer this matches nobody, and `allPrizes` stays empty.
		if(hunter.userId == killerId)
			ranking.lastBlow.allPrizes = SeaBeastPrizes::ToJson(SumOf(prizes, blowPrizes));
	}
	return ranking;
}

Json SeaBeastRanking::PromisedPrizes(const Account &account)
{
	constexpr int LAST_RANK = RIVALS + GameRules::SEATS;
	Json all{{"0", SeaBeastPrizes::ToJson(SeaBeastPrizes::OfLastBlow(account))}};
	for(int rank = 1; rank <= LAST_RANK; ++rank)
		all.Set(to_string(rank), SeaBeastPrizes::ToJson(SeaBeastPrizes::PromisedForRank(account, rank)));
	return all;
}

Json SeaBeastRanking::ToJson() const
{
	Json rows = Json::Array();
	for(const Hunter &hunter : hunters) {
		Json row{
			{"userName", hunter.profile.name},
			{"userIcon", ""},
			{"vip_level", hunter.profile.vip},
			{"userId", hunter.userId},
			{"hasShareBuff", 0},
			{"damage", hunter.damage},
			{"rewards", hunter.prizes},
		};
		if(hunter.userId == lastBlow.userId)
			row.Set("allRewards", lastBlow.allPrizes);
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
