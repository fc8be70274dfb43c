#pragma once

#include "Account.h"
#include "FishTables.h"

namespace Rivu {
// A part of what bonus fish and bosses give goes into a pool; five of them earn a draw.
struct BonusFish {
	static constexpr int TYPE = Config::Fish::BONUS;
	// `items` are those of the catch.
	static void AddToPool(Account &account, const Json &items);
	// Pays one of the six prizes and tells which; none when too few fish were caught.
	static Json Draw(Account &account, std::mt19937 &rng);
};
}
