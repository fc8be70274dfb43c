#pragma once

#include "client/core/GameRules.h"
#include "sandbox/account/Account.h"

namespace Rivu {
struct ChargeGiftState {
	int64_t week = -1;
	// What the player had paid in all when he first looked in this week. Only later purchases count.
	int64_t dollarsBefore = 0;
	bool isTaken = false;
	NOTED_AS({"week", week}, {"before", dollarsBefore}, {"isTaken", isTaken});

	int64_t DollarsOfWeek(const Account &account) const { return account.Read(Notes::DOLLARS_PAID) - dollarsBefore; }
	bool IsEarned(const Account &account) const { return DollarsOfWeek(account) >= GameRules::TOP_UP_GIFT_DOLLARS; }
	bool IsDue(const Account &account) const { return !isTaken && IsEarned(account); }
};

// A gift for purchases in a week.
struct WeeklyChargeGift {
	static inline const Note<ChargeGiftState> STATE{"topUpGift"};

	// Begins a new week, and mails the gift of the last one if it was earned and not taken.
	static void SettleWeek(Account &account, double now);
	// The data of its page.
	static Json Page(const Account &account, double now);
};
}
