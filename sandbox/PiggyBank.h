#pragma once

#include "Account.h"

namespace Rivu {
// Keeps a part of all stakes until the player buys it back: see answers/PiggyBank.cpp.
struct PiggyBank {
	// The coins that were staked since the last purchase.
	static inline const Note<int64_t> STAKED{"piggySaved"};
	static void AddStake(Account &account, int64_t stake) { account.Increase(STAKED, stake); }
};
}
