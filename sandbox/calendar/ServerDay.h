#pragma once

#include "engine/core/DateTime.h"
#include "sandbox/account/Account.h"

namespace Rivu {
// The days and weeks of the server's clock.
struct ServerDay {
	static constexpr int64_t DAY_SECONDS = DateTime::DAY_SECONDS;
	static constexpr int WEEK_DAYS = 7;
	// Days since 1970.
	static int DayNumber(double now) { return int(int64_t(now) / DAY_SECONDS); }
	// When the day begins and ends, in seconds since 1970.
	static int64_t StartOfDay(double now) { return DayNumber(now) * DAY_SECONDS; }
	static int64_t EndOfDay(double now) { return StartOfDay(now) + DAY_SECONDS; }
	static int64_t SecondsLeft(double now) { return EndOfDay(now) - int64_t(now); }
	enum { MONDAY, TUESDAY, WEDNESDAY, THURSDAY, FRIDAY, SATURDAY, SUNDAY };
	// Weeks begin on Monday. The first day of 1970 was a Thursday.
	static int64_t WeekNumber(double now) { return (DayNumber(now) + THURSDAY) / WEEK_DAYS; }
	static int Weekday(double now) { return (DayNumber(now) + THURSDAY) % WEEK_DAYS; }
	static int64_t WeekSecondsLeft(double now) { return SecondsLeft(now) + (SUNDAY - Weekday(now)) * DAY_SECONDS; }

	// The points of a day's tasks for the week. Its last day counts twice, so that a missed day costs no reward.
	static int WeekPoints(int64_t day, int points) { return Weekday(double(day * DAY_SECONDS)) == SUNDAY ? 2 * points : points; }

	// For what can be done once a day: the value is the number of the last day on which it was done.
	static bool WasDoneToday(const Account &account, double now, const SavedValue<int64_t> &lastDay)
	{
		return account.Read(lastDay) == DayNumber(now);
	}

	static void MarkDone(Account &account, double now, const SavedValue<int64_t> &lastDay) { account.Write(lastDay, DayNumber(now)); }
};
}
