#pragma once

#include "ReadNote.h"
#include "Relics.h"
#include "ServerDay.h"

namespace Rivu {
// Gifts that can be taken one a day, in their order.
struct DailyGifts {
	int32_t taken = 0;
	int64_t last = 0;

	void Read(const Json &in) { READ(in, taken, last); }
	bool IsTakenToday(double now) const { return last == ServerDay::DayNumber(now); }

	// Counts the next gift, and books the "rewards" of the answer.
	static void Claim(Account &account, const Text &note, double now, Json &answer)
	{
		account.notes.Set(note, {{"taken", ReadNote<DailyGifts>(account, note).taken + 1}, {"last", ServerDay::DayNumber(now)}});
		Relics::PayRewards(account, answer);
	}
};
}
