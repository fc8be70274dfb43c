// The candies' machine. What hangs above its reels wins nothing.
#include "Dealer.h"

using namespace std;

namespace Rivu {
struct Candies : Dealer {
	using Dealer::Dealer;

	static constexpr int PLACES = 12;

	void Settle(Round &round) override { round.result = {{"bubble_list", Json(vector<int>(PLACES, 1))}, {"bubble_wins", 0}}; }
};

namespace { const Dealer::Known<Candies> candies("Christmas"); }
}
