#include "engine/core/Maths.h"
#include "engine/core/Clock.h"
#include "engine/core/DateTime.h"
#include "engine/core/Random.h"
#include "engine/core/TimeCurve.h"
#include "tests/stage/TimeZone.h"

using namespace std;

TEST(Maths, HasADefinedResultForEveryInput)
{
	EXPECT_EQ(ToInt32(0.0 / 0.0), 0);
	EXPECT_EQ(ToInt32(1e10), 0);
	EXPECT_EQ(ToInt32(-2147483648.5), INT32_MIN);
	EXPECT_EQ(ToInt64(-1.9), -1);
	EXPECT_EQ(ToInt64(9223372036854775807.0), 0);
	EXPECT_EQ(Low32(0x1'0000'0005), 5);
	EXPECT_THROW(Narrow32(1ll << 40), RangeError);

	EXPECT_EQ(Mod(-12003, 10000), -2003);
	EXPECT_EQ(Div(-7, 2), -3);
	EXPECT_EQ(Div(INT32_MIN, -1), INT32_MIN);
	EXPECT_EQ(Mod(INT64_MIN, -1), 0);
	EXPECT_THROW(Div(1, 0), DivideError);
	EXPECT_THROW(Mod(1, 0ll), DivideError);

	EXPECT_NEAR(SignedAngle({1, 0}, {0, -1}), -90, 0.001f);
	EXPECT_NEAR(Angle({1, 0, 0}, {-2, 0, 0}), 180, 0.001f);

	EXPECT_EQ(Random::Range(3, 3), 3);
	EXPECT_EQ(Random::Pick(vector<int>(), 7), 7);
	EXPECT_THROW(Random::Pick(vector<int>()), RangeError);
	EXPECT_THROW(Random::Pick(List<int>()), RangeError);

	float at = 0, velocity = 0;
	for(int i = 0; i < 100; ++i)
		at = SmoothDamp(at, 10.f, velocity, 0.3f, 0.03f);
	EXPECT_NEAR(at, 10, 0.01);
}

TEST(TimeCurve, GoesOnBeyondItsKeys)
{
	vector<TimeCurve::Key> keys{{0, 0, 1, 1}, {2, 2, 1, 1}};
	EXPECT_FLOAT_EQ(TimeCurve(keys).At(0.5), 0.5f);
	EXPECT_FLOAT_EQ(TimeCurve(keys).At(9), 2);
	EXPECT_FLOAT_EQ(TimeCurve(keys, TimeCurve::HOLD, TimeCurve::REPEAT).At(100000.5), 0.5f);
	EXPECT_FLOAT_EQ(TimeCurve(keys, TimeCurve::PING_PONG, TimeCurve::PING_PONG).At(3.5), 0.5f);
	EXPECT_FLOAT_EQ(TimeCurve(keys, TimeCurve::PING_PONG, TimeCurve::PING_PONG).At(-0.5), 0.5f);
}

TEST(DateTime, ReadsAndWritesWhatTheCalendarHas)
{
	DateTime t = DateTime::Parse("2024-02-28 23:59:30", "yyyy-MM-dd HH:mm:ss");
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

	Clock::Freeze(1'700'000'000'999);
	EXPECT_EQ(Clock::UnixSeconds(), 1'700'000'000);
}

TEST(DateTime, KeepsLocalTimeAndUtcApart)
{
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
