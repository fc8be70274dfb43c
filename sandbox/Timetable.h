#pragma once

#include "Books.h"

namespace Rivu {
// What a new player meets on which day, so that he never meets all at once: timetable.txt says it, and an edit counts at once.
// Who has not begun here as a newcomer sees everything.
struct Timetable {
	// From when until when, in seconds since 1970, and which time it is.
	struct Run {
		static constexpr int64_t NEVER = 1LL << 40;
		int64_t begins = 0, ends = 0;
		int number = 0;
	};
	// None while it is closed. What stays for good ends never.
	static std::optional<Run> Now(const Books &books, double now, const Text &what);
	static bool IsOpen(const Books &books, double now, const Text &what) { return bool(Now(books, now, what)); }

	// Whatever comes and goes.
	static std::vector<Text> Events();

	// In how many days he meets it for the first time; 0 when he has.
	static int DaysUntil(const Books &books, double now, const Text &what);

	// His first one is 1; 0 for who has been here for longer.
	static int Day(const Books &books, double now);
	// What the date brings, wherever he is: "1" for pumpkins, "2" for bells and fir trees, "0" on all other days; `given holiday 2`.
	static Text Holiday(const Books &books, double now);

	// He is here on that day of his.
	static void SetDay(Books &books, double now, int day);
};
}
