#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// The prizes of a hunt for the Sea Beast.
struct SeaBeastPrizes {
	struct Prize {
		// The item's number in the tables.
		int item;
		int64_t count;
	};
	using List = std::vector<Prize>;

	// The ranks in the game's table of prizes. All others get coins only.
	static constexpr int RANKS_WITH_ITEMS = 10;
	// The prizes of a rank, with coins for the hunter's damage.
	static List OfRank(const Account &account, int rank, int64_t damage);
	// What the rank is promised before any damage is known.
	static List PromisedForRank(const Account &account, int rank);
	// What the last blow brings on top.
	static List OfLastBlow(const Account &account);
	// The prizes as windows list them.
	static Json ToJson(const List &prizes);
};
}
