/*
 * Plays the pick game to its end for each of the four jackpots and checks the last sign and the
 * final board.
 */
#include "PickGame.h"

#include <gtest/gtest.h>

using namespace std;
using namespace Rivu;

TEST(PickGame, EndsWithThreeSignsOfEachJackpot)
{
	mt19937 rng;
	for(int jackpot = 0; jackpot < 4; ++jackpot) {
		PickGame game;
		game.Begin(jackpot, jackpot == 0, false, rng);
		int last = 0;
		// An empty result means that the game is over, so the last sign turned remains.
		while(optional<int> sign = game.TurnCell({}, rng))
			last = *sign;
		EXPECT_EQ(last, PickGame::FIRST_SIGN + jackpot) << "the prize ends the game";

		map<int, int> counts;
		for(const Json &column : game.Info(1).At("bg_matrix").Items()) {
			for(const Json &sign : column.Items())
				++counts[sign.As<int>()];
		}
		EXPECT_EQ(counts, (map<int, int>{{101, 3}, {102, 3}, {103, 3}, {104, 3}}));
	}
}
