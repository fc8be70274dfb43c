#pragma once

#include "Account.h"
#include "GameRules.h"

namespace Rivu {
// Purchases count from the player's first look in a week on: `dollarsBefore` is what was paid until then.
struct TopUpGiftState {
	int64_t week = -1, dollarsBefore = 0;
	bool isTaken = false;
	NOTED_AS({"week", week}, {"before", dollarsBefore}, {"isTaken", isTaken});

	int64_t DollarsOfWeek(const Account &account) const { return account.Read(Notes::DOLLARS_PAID) - dollarsBefore; }
	bool IsEarned(const Account &account) const { return DollarsOfWeek(account) >= GameRules::TOP_UP_GIFT_DOLLARS; }
	bool IsDue(const Account &account) const { return !isTaken && IsEarned(account); }
};

// A gift for purchases in a week.
struct TopUpGift {
	static inline const Note<TopUpGiftState> STATE{"topUpGift"};

	// Begins a new week, and mails the gift of the last one if it was earned and not taken.
	static void SettleWeek(Account &account, double now);
	// The data of its page.
	static Json Page(const Account &account, double now);
};
}
