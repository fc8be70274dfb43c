/*
 * Runs the counter through its two phases, the steady count and the last blow, and compares score
 * and coins with the gain.
 */
#include "client/fish/bosses/PhoenixCounter.h"

using namespace Rivu;

TEST(PhoenixCounterTest, CountsTheWholeGainAndLeavesTheGreatestPartToTheLastBlow)
{
	constexpr int COINS_PER_SHOT = 100;
	for(int64_t shots : {40, 250, 5'000}) {
		// The 7 coins are less than one shot's worth, so 40 shots give 4,007 coins, and a score of
		// whole shots alone can't reach the gain.
		const int64_t gain = shots * COINS_PER_SHOT + 7;
		PhoenixCounter counter(gain, COINS_PER_SHOT);
		while(counter.ScoreLeft() > 0)
			counter.CountOn(counter.GetSingleComboMultiple() * counter.StepScore());
		EXPECT_EQ(counter.Score(), shots - counter.GetFinalMultiple());
		EXPECT_LT(counter.Coins(), gain);

		counter.BeginLastBlow();
		counter.CountOn(counter.ScoreLeft());
		EXPECT_TRUE(counter.IsFinished());
		EXPECT_EQ(counter.Coins(), gain);
	}
}

// The gain is smaller than the part of the last blow.
TEST(PhoenixCounterTest, ASmallGainHasOnlyTheLastBlow)
{
	PhoenixCounter counter(500, 100);
	EXPECT_LE(counter.ScoreLeft(), 0);
	counter.BeginLastBlow();
	EXPECT_EQ(counter.ScoreLeft(), 5);
}
