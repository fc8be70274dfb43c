#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// Notes of a day, which begin anew with the next one. Those of the day before are kept for rewards that were not collected.
struct DayNotes {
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

	// The start of the last day, before today, on which the player did something; none before the second such day.
	static std::optional<double> LastActiveDayStart(const Account &account, double now);

	// What is counted on each day. The first ten are also the numbers of the daily tasks. WINS are coins won at tables, STAKED those paid
	// at machines.
	enum Counter {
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

	static void Count(Account &account, double now, Counter counter, int64_t added = 1);
	static int64_t CountOf(const Account &account, double now, Counter counter);

private:
	// A copy of that day's notes.
	static Json NotesOf(const Account &account, double now);
	static void SaveNotes(Account &account, const Json &notes);
};
}
