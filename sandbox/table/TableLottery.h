#pragma once

#include "Account.h"

namespace Rivu {
// The lottery at the tables. A part of what bonus fish and bosses give goes into a pool; five of them earn a draw.
struct TableLottery {
	// `items` are those of the catch.
	static void AddToPool(Account &account, const Json &items);
	// Pays one of the six prizes and tells which; none when too few fish were caught.
	static Json Draw(Account &account, std::mt19937 &rng);
};
}
