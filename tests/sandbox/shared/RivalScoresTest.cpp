/*
 * Creates the rivals of twenty runs at growing shares of the elapsed time, and compares each list
 * with the one before it by index. Ids have to keep their places and scores may not fall. The list
 * of the last moment is then sorted to judge its range and the gaps between places.
 */
#include "sandbox/shared/RivalScores.h"

using namespace std;
using namespace Rivu;

// A ranking looks like one of real people: no duplicates, no falling scores, and no regular steps between places.
TEST(RivalScores, RivalsHaveScatteredScoresThatGrow)
{
	constexpr int COUNT = 29;
	constexpr int BEST_SCORE = 600;
	constexpr int LEAST_SCORE = 30;

	for(int run = 1; run <= 20; ++run) {
		auto rivalsAfter = [&](double elapsedShare) {
			const RivalScores scores{
				.run = run,
				.rivalCount = COUNT,
				.bestScore = BEST_SCORE,
				.leastScore = LEAST_SCORE,
				.elapsedShare = elapsedShare,
			};
			return scores.Rivals();
		};
		vector<RivalScores::Rival> before = rivalsAfter(0);

		for(double share : {0.1, 0.5, 0.9, 1.0}) {
			const vector<RivalScores::Rival> rivals = rivalsAfter(share);
			set<int64_t> all;
			for(size_t i = 0; i < rivals.size(); ++i) {
				all.insert(rivals[i].id);
				EXPECT_EQ(rivals[i].id, before[i].id);
				EXPECT_GE(rivals[i].score, before[i].score);
			}
			EXPECT_EQ(all.size(), size_t(COUNT));
			before = rivals;
		}

		// Sorting has to wait until here, as the loop above relies on the order in which the
		// rivals are returned.
		ranges::sort(before, greater(), &RivalScores::Rival::score);
		EXPECT_GT(before.front().score, BEST_SCORE * 0.8);
		EXPECT_LE(before.front().score, BEST_SCORE);
		EXPECT_GE(before.back().score, LEAST_SCORE - 1);

		double closest = 1, widest = 0;
		for(size_t i = 1; i < before.size(); ++i) {
			// The step is relative to the place above: 480 below 600 gives 0.2.
			const double step = 1 - double(before[i].score) / double(before[i - 1].score);
			closest = min(closest, step);
			widest = max(widest, step);
		}

		EXPECT_LT(closest, 0.03) << run;
		EXPECT_GT(widest, 0.15) << run;
	}
}
