#pragma once

#include "Texts.h"

namespace Engine {
// A date and time as a calendar and a clock on the wall show them, where the device is.
// What is added or subtracted counts on that clock: days have 24 hours.
struct DateTime {
	int year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0, microsecond = 0;
	auto operator<=>(const DateTime &) const = default;

	// In seconds.
	static constexpr int64_t DAY = 86400;

	static DateTime Now();
	// Seconds since 1970 in UTC, shown as the local clock showed them at that moment.
	static DateTime FromUnix(double seconds);
	// The same moment, as it is called in UTC.
	static DateTime Utc(double seconds) { return Of(std::llround(seconds * 1e6)); }
	double ToUnix() const;

	// "yyyy-MM-dd HH:mm:ss" and the like: so many digits as letters, a single letter for one or two.
	// Anything else has to stand in the text as it does in the pattern.
	static DateTime Parse(const Text &text, const Text &pattern);
	Text Format(const Text &pattern = "yyyy-MM-dd") const;

	DateTime Date() const { return {year, month, day}; }
	DateTime AddSeconds(double seconds) const;
	DateTime AddDays(double days) const { return AddSeconds(days * double(DAY)); }
	// In seconds.
	double operator-(const DateTime &other) const;

private:
	std::chrono::sys_days Days() const;
	int64_t Micros() const;
	static DateTime Of(int64_t micros);
};
}
