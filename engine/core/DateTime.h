#pragma once

#include "Texts.h"

namespace Engine {
// Local date and time, as the device's calendar and clock show them.
// Differences count on that clock: every day has 24 hours.
struct DateTime {
	int year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0, microsecond = 0;
	auto operator<=>(const DateTime &) const = default;

	// In seconds.
	static constexpr int64_t DAY = 86400;

	static DateTime Now();
	// From seconds since 1970 in UTC to local time.
	static DateTime FromUnix(double seconds);
	// The same moment as UTC date and time.
	static DateTime Utc(double seconds) { return FromMicros(std::llround(seconds * 1e6)); }
	double ToUnix() const;

	// Patterns such as "yyyy-MM-dd HH:mm:ss": as many digits as letters, and one or two for a single letter.
	// All other characters have to match the text exactly.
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
	static DateTime FromMicros(int64_t micros);
};
}
