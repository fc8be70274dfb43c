#pragma once

#include "Moment.h"
#include "engine/core/Clock.h"
#include "engine/core/DateTime.h"
#include "engine/core/Texts.h"

namespace Rivu {
// The server's clock. For the device's own, which may be wrong, see Clock.
class ServerClock {
public:
	// The server's time in milliseconds since 1970.
	static int64_t NowMillis() { return Clock::UnixMillis() + timeDifferences; }
	static Moment NowSeconds() { return Moment(NowMillis() / 1000); }
	// The date is in UTC for a number, in the device's time zone for a text.
	static DateTime GetDateTime(int unixSeconds) { return DateTime::Utc(unixSeconds); }
	static DateTime GetDateTime(const Text &unixSeconds) { return DateTime::Local(double(Texts::ToInt64(unixSeconds))); }

	// In seconds, as the server sends it.
	static void SetServerTime(double serverNowTime);
	// `startTime` is when the table was opened, also in seconds.
	static void SetServerTime(double serverNowTime, double startTime);
	// The server's calendar, in UTC for all players.
	static DateTime GetServerDateTime() { return DateTime::Utc(double(NowMillis()) / 1000); }
	// The number of the server's day, counted from 1970.
	static int64_t Today() { return int64_t(NowSeconds()) / DateTime::DAY_SECONDS; }
	static int64_t SecondsLeftToday() { return DateTime::DAY_SECONDS - int64_t(NowSeconds()) % DateTime::DAY_SECONDS; }
	static int64_t GetServerStartTime() { return serverStartMillis; }
	// Seconds since the table's start, at the given moment or now.
	static double GetServerTimeElapse(double serverNowTime = 0);

private:
	// In milliseconds, how far the server's clock is ahead of the device's.
	static inline int64_t timeDifferences = 0;
	// When the table was opened, in milliseconds since 1970.
	static inline int64_t serverStartMillis = 0;
};
}
