#pragma once

#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Relics.h"

namespace Rivu {
// Gifts that can be claimed one a day, in their order.
struct DailyGifts {
	int claimedCount = 0;
	// The day of the last gift.
	int64_t lastDay = 0;
	SAVED(claimedCount, lastDay);

	bool IsClaimedToday(double now) const { return lastDay == ServerDay::DayNumber(now); }

	// Counts the next gift, and books the "rewards" of the answer.
	static void Claim(Account &account, const SavedValue<DailyGifts> &saved, double now, Json &answer)
	{
		DailyGifts gifts = account.Read(saved);
		++gifts.claimedCount;
		gifts.lastDay = ServerDay::DayNumber(now);
		account.Write(saved, gifts);
		Relics::PayWithBonus(account, answer);
	}
};
}
