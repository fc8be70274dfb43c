#pragma once

#include "client/core/CannonLevel.h"
#include "sandbox/account/Account.h"

namespace Rivu {
// The cannon by which purchases are computed: the best one when the visit began, so that nobody buys too early.
struct PurchaseCannon {
	static constexpr int WEAKEST = CannonLevel::X1000;

	static int Of(const Account &account)
	{
		return std::max(account.Find(PURCHASE_CANNON).value_or(account.Read(Saved::BEST_CANNON)), WEAKEST);
	}

	static void BeginVisit(Account &account) { account.Write(PURCHASE_CANNON, account.Read(Saved::BEST_CANNON)); }

private:
	static inline const SavedValue<int> PURCHASE_CANNON{"purchaseCannon"};
};
}
