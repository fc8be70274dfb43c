/*
 * Reads the coins won for each fish and adds them up.
 */
#include "CatchWins.h"

#include "engine/core/Texts.h"

using namespace std;

namespace Rivu {
int64_t CatchWins::Total() const
{
	int64_t total = 0;
	for(auto [id, coins] : coinsByFishId)
		total += coins;
	return total;
}

void CatchWins::Read(const Json &in)
{
	// Keeps the sum of many fish from overflowing.
	constexpr int64_t MAX_COINS = int64_t(1) << 50;
	// Replaces earlier wins. Negative amounts become 0, and up to 8191 fish at 2^50 coins fit the
	// total.
	coinsByFishId = {};
	for(const auto &[id, coins] : in.Members())
		coinsByFishId.Set(Texts::ToInt32(id), clamp<int64_t>(coins.As<int64_t>(), 0, MAX_COINS));
}
}
