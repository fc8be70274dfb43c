#pragma once

#include "client/core/GameRules.h"
#include "sandbox/account/Account.h"

namespace Rivu {
struct TopUpGiftState {
	int64_t week = 0;
	// What the player had paid in all when he first looked in this week. Only later purchases count.
	int64_t dollarsBefore = 0;
	bool isClaimed = false;
	SAVED(week, dollarsBefore, isClaimed);

	int64_t DollarsOfWeek(const Account &account) const { return account.Read(Saved::DOLLARS_PAID) - dollarsBefore; }
	bool IsEarned(const Account &account) const { return DollarsOfWeek(account) >= GameRules::TOP_UP_GIFT_DOLLARS; }
	bool IsDue(const Account &account) const { return !isClaimed && IsEarned(account); }
};

namespace Saved {
	inline const SavedValue<TopUpGiftState> TOP_UP_GIFT{"topUpGift"};
}

// A gift for purchases in a week.
struct WeeklyTopUpGift {
	// Begins a new week, and mails the gift of the last one if it was earned and not claimed.
	static void SettleWeek(Account &account, double now);
	// The data of its page.
	static Json Page(const Account &account, double now);
};
}
