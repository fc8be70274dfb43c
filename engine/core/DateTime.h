#pragma once

#include "Texts.h"

namespace Engine {
// Local date and time, as the device's calendar and clock show them.
// Differences count on that clock: every day has 24 hours.
struct DateTime {
	int year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0, microsecond = 0;
	auto operator<=>(const DateTime &) const = default;

	// The length of a day in seconds.
	static constexpr int64_t DAY_SECONDS = 86400;

	static DateTime Now();
	// The local time that belongs to these seconds since 1970 in UTC.
	static DateTime FromUnix(double seconds);
	// The UTC date and time that belong to these seconds since 1970.
	static DateTime Utc(double seconds) { return FromMicros(std::llround(seconds * 1e6)); }
	double ToUnix() const;

	// Patterns such as "yyyy-MM-dd HH:mm:ss": as many digits as letters, and one or two for a single letter.
	// All other characters have to match the text exactly.
	static DateTime Parse(const Text &text, const Text &pattern);
	Text Format(const Text &pattern = "yyyy-MM-dd") const;

	DateTime Date() const { return {year, month, day}; }
	DateTime AddSeconds(double seconds) const;
	DateTime AddDays(double days) const { return AddSeconds(days * double(DAY_SECONDS)); }
	// The time between the two, in seconds.
	double operator-(const DateTime &other) const;

private:
	std::chrono::sys_days Days() const;
	int64_t Micros() const;
	static DateTime FromMicros(int64_t micros);
};
}
