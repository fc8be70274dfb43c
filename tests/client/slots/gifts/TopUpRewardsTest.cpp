/*
 * Checks how many top-up tiers are visible for a given sum.
 */
#include "client/slots/gifts/SlotsAccumulateChargeModel.h"

using namespace std;
using namespace Rivu;

TEST(TopUpRewards, FurtherTiersShowOnceTheFirstOnesAreReached)
{
	// Two first tiers end at 300: a sum of 299 shows two tiers, 300 all three. Zero, a negative
	// count or one beyond the list hides nothing.
	const struct {
		int firstTiers, topUpSum;
		size_t visibleTiers;
	} cases[] = {{2, 299, 2}, {2, 300, 3}, {0, 0, 3}, {9, 0, 3}, {-1, 0, 3}};

	AccumulateChargeState offer;
	for(int target : {60, 300, 980})
		offer.rewards_info.emplace_back().target = target;
	for(const auto &[firstTiers, topUpSum, visibleTiers] : cases) {
		offer.firstTiers = firstTiers;
		offer.topUpSum = topUpSum;
		EXPECT_EQ(offer.VisibleTiers(), visibleTiers) << firstTiers << " at first, " << topUpSum << " bought";
	}
}
