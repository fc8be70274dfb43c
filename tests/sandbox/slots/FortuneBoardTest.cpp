/*
 * Plays one board for each jackpot and turns cells until no further jackpot is found. The last one
 * found has to be the promised prize, and the finished board shows three cells of each code.
 */
#include "sandbox/slots/FortuneBoard.h"

#include <gtest/gtest.h>

using namespace std;
using namespace Rivu;

TEST(FortuneBoard, EndsWithThreeCellsOfEachJackpot)
{
	// A default generator starts from a fixed seed, so each run draws the same numbers.
	mt19937 rng;
	for(Jackpot prize : Jackpots::ALL) {
		FortuneBoard board;
		board.Begin({.prize = prize, .isOnTour = prize == Jackpot::MINI, .from = GameKind::NORMAL}, rng);
		optional<Jackpot> last;
		while(optional<Jackpot> found = board.TurnCell({}, rng))
			last = found;
		EXPECT_EQ(last, prize) << "the prize ends the game";

		map<int, int> counts;
		for(const Json &column : board.Info(1).At("bg_matrix").Items()) {
			for(const Json &code : column.Items())
				++counts[code.As<int>()];
		}
		EXPECT_EQ(counts, (map<int, int>{{101, 3}, {102, 3}, {103, 3}, {104, 3}}));
	}
}
