#pragma once

#include "Account.h"
#include "DateTime.h"

namespace Rivu {
// The days and weeks of the server's clock, and what the player has done on a day.
struct ServerDay {
	// What is counted, by the numbers of the daily tasks. Wins are coins won at tables, stakes those paid at machines.
	enum Task {
		FISH = 1,
		GOLDEN = 2,
		BOSSES = 3,
		LOCKS = 4,
		FREEZES = 5,
		WINS = 6,
		SHOTS = 7,
		MINUTES = 8,
		SPINS = 9,
		GIFTS = 10,
		SPINS_WON = 11,
		STAKED = 12
	};

	static constexpr int64_t DAY_SECONDS = DateTime::DAY_SECONDS;
	// Days since 1970.
	static int DayNumber(double now) { return int(int64_t(now) / DAY_SECONDS); }
	// When the day begins and ends, in seconds since 1970.
	static int64_t StartOfDay(double now) { return DayNumber(now) * DAY_SECONDS; }
	static int64_t EndOfDay(double now) { return StartOfDay(now) + DAY_SECONDS; }
	static int64_t SecondsLeft(double now) { return EndOfDay(now) - int64_t(now); }
	enum { MONDAY, TUESDAY, WEDNESDAY, THURSDAY, FRIDAY, SATURDAY, SUNDAY };
	// Weeks begin on Monday. The first day of 1970 was a Thursday.
	static int64_t WeekNumber(double now) { return (DayNumber(now) + THURSDAY) / 7; }
	static int Weekday(double now) { return (DayNumber(now) + THURSDAY) % 7; }
	static int64_t WeekSecondsLeft(double now) { return SecondsLeft(now) + (SUNDAY - Weekday(now)) * DAY_SECONDS; }

	// The points of a day's tasks for the week. Its last day counts twice, so that a missed day costs no reward.
	static int WeekPoints(int64_t day, int points) { return Weekday(double(day * DAY_SECONDS)) == SUNDAY ? 2 * points : points; }

	static void AddToTask(Account &account, double now, Task task, int64_t count = 1);
	static int64_t TaskProgress(const Account &account, double now, Task task);

	// Notes of a day, which begin anew with the next one. Those of the day before are kept for rewards that were not collected.
	template <class T> static T Read(const Account &account, double now, const Note<T> &note)
	{
		return ReadNote(NotesOf(account, now), note);
	}

	template <class T> static void Write(Account &account, double now, const Note<T> &note, const std::type_identity_t<T> &value)
	{
		Json notes = NotesOf(account, now);
		notes.Set(note.name, ToNote(value));
		SaveNotes(account, notes);
	}

	// Under this name, the account keeps the notes of the last day.
	static inline const Note<Json> TODAY{"today"};

	// For what can be done once a day: the note has the number of the last day on which it was done.
	static bool WasDoneToday(const Account &account, double now, const Note<int64_t> &lastDay)
	{
		return account.Read(lastDay) == DayNumber(now);
	}

	static void MarkDone(Account &account, double now, const Note<int64_t> &lastDay) { account.Write(lastDay, DayNumber(now)); }

	// When an offer ends that lasts for `seconds` from the player's first look at it. Before that, this moment counts as the first look. A
	// clock that once stood ahead does not prolong the offer.
	static int64_t OfferEnd(const Account &account, double now, const Note<int64_t> &end, int64_t seconds);
	// Notes that the player has seen the offer, and returns when it ends.
	static int64_t StartOffer(Account &account, double now, const Note<int64_t> &end, int64_t seconds);
	// The start of the last day, before today, on which the player did something; 0 when there was none.
	static double LastActiveDayStart(const Account &account, double now);

private:
	// A copy of that day's notes.
	static Json NotesOf(const Account &account, double now);
	static void SaveNotes(Account &account, const Json &notes);
};
}
