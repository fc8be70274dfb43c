#pragma once

#include "Texts.h"

namespace Engine {
// A date and time without a zone. The code that uses it knows whether it is local, as the device's clock shows it, or in UTC, as
// servers count. Differences count on that clock: every day has 24 hours.
struct DateTime {
	int year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0, microsecond = 0;
	auto operator<=>(const DateTime &) const = default;

	static constexpr int64_t HOUR_SECONDS = 3600, DAY_SECONDS = 24 * HOUR_SECONDS;

	// Local time.
	static DateTime Now();
	// Converts seconds since the beginning of 1970 in UTC to the time on the device's clock, or on a clock in UTC.
	static DateTime Local(double unixSeconds);
	static DateTime Utc(double unixSeconds);
	// This date in seconds since 1970 in UTC: when the date is local, and when it is in UTC.
	double LocalToUnix() const;
	double UtcToUnix() const { return *this - DateTime(); }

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
	int64_t MicrosSince1970() const;
	static DateTime FromMicros(int64_t micros);
};
}
