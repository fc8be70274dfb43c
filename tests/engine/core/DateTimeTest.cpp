/*
 * Checks that dates are parsed strictly, that sums cross months and years correctly, and that
 * local time and UTC convert to Unix seconds and back. The clock is frozen and the time zone set
 * where a result depends on them.
 */
#include "engine/core/DateTime.h"

#include "engine/core/Clock.h"
#include "tests/stage/TimeZone.h"

using namespace std;

TEST(DateTime, ReadsAndWritesWhatTheCalendarHas)
{
	DateTime t = DateTime::Parse("2024-02-28 23:59:30", "yyyy-MM-dd HH:mm:ss");
	// 2024 is a leap year, so the day after 28 February is the 29th.
	EXPECT_EQ(t.AddSeconds(30).Format("yyyyMMddHHmmss"), "20240229000000");
	EXPECT_EQ(t.AddDays(2).Format(), "2024-03-01");
	EXPECT_EQ(t.AddDays(-60).Format("H:mm, M/d"), "23:59, 12/30");
	EXPECT_EQ(t.AddSeconds(0.5) - t, 0.5);
	EXPECT_EQ(DateTime::Local(t.LocalToUnix()), t);

	constexpr pair<const char *, const char *> NO_DATES[] = {
		{"2024-02-30", "yyyy-MM-dd"},
		{"2024-2-03", "yyyy-MM-dd"},
		{"20240203 ", "yyyyMMdd"},
		{"24:00", "HH:mm"},
		{"", "yyyy"},
		{"0000", "yyyy"},
	};
	for(auto [text, pattern] : NO_DATES)
		EXPECT_THROW(DateTime::Parse(text, pattern), ParseError) << text;
	EXPECT_THROW(t.AddDays(1e9), RangeError);
}

TEST(Clock, CountsOnlyWholeSeconds)
{
	// The 999 milliseconds are cut off, not rounded up.
	Clock::Freeze(1'700'000'000'999);
	EXPECT_EQ(Clock::UnixSeconds(), 1'700'000'000);
}

TEST(DateTime, KeepsLocalTimeAndUtcApart)
{
	// In this notation a minus means east of Greenwich, so 20:00 UTC is 05:00 on the next day.
	const Rivu::TimeZone nineHoursAhead("EAST-9");
	const DateTime evening{2030, 3, 17, 20};
	EXPECT_EQ(evening.UtcToUnix() - evening.LocalToUnix(), 9 * DateTime::HOUR_SECONDS);
	EXPECT_EQ(DateTime::Utc(evening.UtcToUnix()), evening);
	EXPECT_EQ(DateTime::Local(evening.UtcToUnix()), (DateTime{2030, 3, 18, 5}));
	for(double outside : {1e300, double(NAN)}) {
		EXPECT_THROW(DateTime::Utc(outside), RangeError);
		EXPECT_THROW(DateTime::Local(outside), RangeError);
	}
}
