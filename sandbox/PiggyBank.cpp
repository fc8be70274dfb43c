/*
 * Adds a stake to the sum kept in the account's notes.
 */
#include "PiggyBank.h"

#include "ReadNote.h"

namespace Rivu {
void PiggyBank::AddStake(Account &account, int64_t stake) { account.notes.Set(STAKED, ReadNote<int64_t>(account, STAKED) + stake); }
}
