#pragma once

#include "client/core/Holiday.h"
#include "sandbox/account/Account.h"

namespace Rivu {
// On which day a new player meets which feature, so that they do not come all at once. timetable.txt says it, and an edit counts at once.
// Players who did not begin here as newcomers see everything.
struct Timetable {
	// One run of a feature, in seconds since 1970.
	struct Run {
		// The end of a feature that stays for good.
		static constexpr int64_t NEVER = 1LL << 40;
		int64_t startTime = 0;
		int64_t endTime = 0;
		// How many runs there were before.
		int number = 0;
		bool IsPermanent() const { return endTime == NEVER; }
	};

	// None while the feature is closed.
	static std::optional<Run> CurrentRun(const Account &account, double now, const Text &feature);
	static bool IsOpen(const Account &account, double now, const Text &feature) { return bool(CurrentRun(account, now, feature)); }

	// All features that come and go.
	static std::vector<Text> Events();

	// Whether the player's days are counted: from the first visit of a newcomer on, or since SetDay.
	static bool AppliesTo(const Account &account);
	// Days until the player meets the feature for the first time; 0 when it is open or has been.
	static int DaysUntil(const Account &account, double now, const Text &feature);

	// The first day is 1. None for players who did not begin here as newcomers.
	static std::optional<int> PlayerDay(const Account &account, double now);
	static Holiday CurrentHoliday(const Account &account, double now);

	// Makes today this day of the player, counted from 1.
	static void SetDay(Account &account, double now, int day);
};
}
