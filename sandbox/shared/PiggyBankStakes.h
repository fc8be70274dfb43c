#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
namespace Saved {
	// The coins that were staked since the last purchase of a piggy bank.
	inline const SavedValue<int64_t> PIGGY_BANK_STAKES{"piggyBankStakes"};
}

// The stakes that fill the piggy bank: tables and machines add theirs, and answers/store/PiggyBank.cpp sells a part of them.
struct PiggyBankStakes {
	static void Add(Account &account, int64_t stake) { account.Increase(Saved::PIGGY_BANK_STAKES, stake); }
};
}
