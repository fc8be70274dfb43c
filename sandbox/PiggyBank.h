#pragma once

#include "Account.h"

namespace Rivu {
// Keeps a part of all stakes until the player buys it back: see answers/MoneyBox.cpp.
struct PiggyBank {
	static constexpr const char *STAKED = "piggySaved";
	static void AddStake(Account &account, int64_t stake);
};
}
