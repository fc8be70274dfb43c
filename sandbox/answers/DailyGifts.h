#pragma once

#include "Noted.h"
#include "Today.h"

namespace Rivu {
// Gifts that can be taken one a day, in their order.
struct DailyGifts {
	int32_t taken = 0;
	int64_t last = 0;

	void Read(const Json &in) { READ(in, taken, last); }
	bool IsTakenToday(double now) const { return last == Today::Number(now); }
	// The next one is his.
	static void Take(Books &books, const Text &note, double now, const Json &gift)
	{
		books.notes.Set(note, {{"taken", Noted<DailyGifts>(books, note).taken + 1}, {"last", Today::Number(now)}});
		books.Earn(gift);
	}
};
}
