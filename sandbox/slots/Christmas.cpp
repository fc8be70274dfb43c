// The candies' machine: three gifts shake down what hangs above the reels, and each candy is worth what it says.
#include "Dealer.h"

using namespace std;

namespace Rivu {
struct Candies : Dealer {
	using Dealer::Dealer;

	static constexpr int PLACES = 12, GIFTS = 3;

	void Settle(Round &round) override
	{
		vector<int> candies(PLACES);
		int count = round.isFree ? 9 + int(dice() % 4) : 5 + int(dice() % 4);
		for(int i = 0; i < count; ++i)
			candies[size_t(i)] = odds.At("candies").At(int(Pick(odds.At("candyWeights")))).As<int>();
		ranges::shuffle(candies, dice);
		int64_t wins = 0;
		if(Count(round.cells, Code('G')) >= GIFTS) {
			++played.features;
			wins = accumulate(candies.begin(), candies.end(), int64_t(0)) * round.bet;
		}
		round.win += wins;
		round.result = {{"bubble_list", Json(candies)}, {"bubble_wins", wins}};
	}
};

namespace { const Dealer::Known<Candies> candies("Christmas"); }
}
