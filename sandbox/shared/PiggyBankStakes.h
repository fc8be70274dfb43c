#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// The stakes that fill the piggy bank: tables and machines add theirs, and answers/store/PiggyBank.cpp sells a part of them.
struct PiggyBankStakes {
	// The coins that were staked since the last purchase.
	static inline const SavedValue<int64_t> SUM{"piggySaved"};
	static void Add(Account &account, int64_t stake) { account.Increase(SUM, stake); }
};
}
