#pragma once

#include "Account.h"

namespace Rivu {
// On which day a new player meets which feature, so that they do not come all at once. timetable.txt says it, and an edit counts at once.
// Players who did not begin here as newcomers see everything.
struct Timetable {
	// One run of a feature: begin and end in seconds since 1970, and its number.
	struct Run {
		static constexpr int64_t NEVER = 1LL << 40;
		int64_t begins = 0, ends = 0;
		int number = 0;
	};

	// None while the feature is closed. One that stays for good ends at NEVER.
	static std::optional<Run> CurrentRun(const Account &account, double now, const Text &what);
	static bool IsOpen(const Account &account, double now, const Text &what) { return bool(CurrentRun(account, now, what)); }

	// All features that come and go.
	static std::vector<Text> Events();

	// Days until the player meets the feature for the first time; 0 when it is open or has been.
	static int DaysUntil(const Account &account, double now, const Text &what);

	// The first day is 1; 0 for a player who has been here for longer.
	static int PlayerDay(const Account &account, double now);
	// The season by the date: "1" for pumpkins, "2" for bells and fir trees, "0" on all other days.
	static Text Holiday(const Account &account, double now);

	// Makes today that day of the player.
	static void SetDay(Account &account, double now, int day);
};
}
