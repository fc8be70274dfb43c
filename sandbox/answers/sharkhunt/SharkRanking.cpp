#include "SharkRanking.h"

#include "sandbox/account/Account.h"

using namespace std;

namespace Rivu {
namespace {
	SharkRanking WithPlayer(int64_t ownDamage, const RivalScores &scores)
	{
		using Hunter = SharkRanking::Hunter;
		vector<Hunter> hunters = scores.Rivals();
		erase_if(hunters, [](const Hunter &hunter) { return !hunter.score; });
		if(ownDamage > 0)
			hunters.push_back({Account::USER_ID, ownDamage});
		ranges::stable_sort(hunters, greater(), &Hunter::score);
		return {hunters};
	}

	constexpr int HUNT_RIVALS = 9;
}

SharkRanking SharkRanking::OfDay(int64_t ownDamage, int64_t day, double elapsedShare)
{
	// The damage of the best rival on a day with many torpedoes.
	constexpr double BEST_DAMAGE = 800;
	// The damage of the last rival on such a day.
	constexpr double LEAST_DAMAGE = 45;
	// The best rival's part of that damage on a day with few torpedoes.
	constexpr double POOR_DAY_FACTOR = 0.25;
	const double best = BEST_DAMAGE * pow(POOR_DAY_FACTOR, RivalScores::RivalStrength(day));
	return WithPlayer(ownDamage,
		{.run = day, .rivalCount = HUNT_RIVALS, .bestScore = best, .leastScore = LEAST_DAMAGE, .elapsedShare = elapsedShare});
}

SharkRanking SharkRanking::OfWeek(int64_t ownDamage, double elapsedShare)
{
	constexpr double BEST_DAMAGE = 2400, LEAST_DAMAGE = 1020;
	return WithPlayer(ownDamage,
		{.run = 0, .rivalCount = HUNT_RIVALS, .bestScore = BEST_DAMAGE, .leastScore = LEAST_DAMAGE, .elapsedShare = elapsedShare});
}

optional<int> SharkRanking::PlayersRank() const
{
	auto player = ranges::find(hunters, Account::USER_ID, &Hunter::id);
	return player == hunters.end() ? nullopt : optional(int(player - hunters.begin()) + 1);
}
}
