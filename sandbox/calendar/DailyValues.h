#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// Saved values of a day, which begin anew with the next one. Those of the day before are kept for rewards that were not claimed.
struct DailyValues {
	template <class T> static T Read(const Account &account, double now, const SavedValue<T> &wanted)
	{
		return ReadSaved(ValuesOf(account, now), wanted);
	}

	template <class T> static void Write(Account &account, double now, const SavedValue<T> &value, const std::type_identity_t<T> &newValue)
	{
		Json values = ValuesOf(account, now);
		values.Set(value.name, ToSaved(newValue));
		Save(account, values);
	}

	// The values of the last day on which the player did something.
	static inline const SavedValue<Json> LATEST_DAY{"latestDay"};

	// The start of the last day, before today, on which the player did something; none before the second such day.
	static std::optional<double> LastActiveDayStart(const Account &account, double now);

	// What is counted on each day. The first ten are also the numbers of the daily tasks. Wins and stakes are in coins.
	enum Counter {
		FISH = 1,
		GOLDEN = 2,
		BOSSES = 3,
		LOCKS = 4,
		FREEZES = 5,
		TABLE_WINS = 6,
		SHOTS = 7,
		MINUTES = 8,
		SPINS = 9,
		GIFTS = 10,
		SPINS_WON = 11,
		MACHINE_STAKES = 12
	};

	static void Count(Account &account, double now, Counter counter, int64_t added = 1);
	static int64_t CountOf(const Account &account, double now, Counter counter);

private:
	// A copy of that day's values.
	static Json ValuesOf(const Account &account, double now);
	static void Save(Account &account, const Json &values);
};
}
