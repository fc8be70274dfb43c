/*
 * Hides the prizes of a row behind its pigs only when they are broken: each break draws one of the
 * prizes that the row has not given yet.
 */
#include "LuckyPigs.h"

#include "engine/core/Random.h"
#include "sandbox/shared/Economy.h"

using namespace std;

namespace Rivu {
namespace {
	// The coins in each golden pig.
	constexpr int64_t IN_GOLDEN_PIGS[PigRow::PIGS]{50'000, 60'000, 80'000, 100'000, 150'000, 250'000, 500'000};
	// The coins in each silver pig; some are empty.
	constexpr int64_t IN_SILVER_PIGS[PigRow::PIGS]{0, 10'000, 15'000, 20'000, 30'000, 50'000, 0};
}

int64_t LuckyPigs::Break(const Account &account, Color color, int pig)
{
	PigRow &row = RowOf(color);
	vector<int> prizesLeft;
	for(int prize = 1; prize <= PigRow::PIGS; ++prize) {
		if(!ranges::count(row.prizes, prize))
			prizesLeft.push_back(prize);
	}
	// There must be a prize left, so callers ask CanBreak first: a whole pig means that at least
	// one is.
	const int prize = Random::Pick(prizesLeft);
	row.prizes[pig] = prize;
	--row.hammers;
	const int64_t hidden = (color == GOLD ? IN_GOLDEN_PIGS : IN_SILVER_PIGS)[prize - 1];
	return hidden ? Economy::ScaledGift(account, hidden) : 0;
}

int64_t LuckyPigs::BreakAll(const Account &account)
{
	int64_t coins = 0;
	for(Color color : {GOLD, SILVER}) {
		// CanBreak is asked anew for each pig, as every break takes a hammer.
		for(int pig = 0; pig < PigRow::PIGS; ++pig)
			coins += RowOf(color).CanBreak(pig) ? Break(account, color, pig) : 0;
	}
	return coins;
}
}
