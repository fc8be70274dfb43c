#pragma once

#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Relics.h"

namespace Rivu {
// Gifts that can be taken one a day, in their order.
struct DailyGifts {
	int32_t takenCount = 0;
	// The day of the last gift.
	int64_t lastDay = 0;
	NOTED_AS({"taken", takenCount}, {"last", lastDay});

	bool IsTakenToday(double now) const { return lastDay == ServerDay::DayNumber(now); }

	// Counts the next gift, and books the "rewards" of the answer.
	static void Claim(Account &account, const Note<DailyGifts> &note, double now, Json &answer)
	{
		DailyGifts gifts = account.Read(note);
		++gifts.takenCount;
		gifts.lastDay = ServerDay::DayNumber(now);
		account.Write(note, gifts);
		Relics::PayWithBonus(account, answer);
	}
};
}
