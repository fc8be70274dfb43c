/*
 * Compares the short forms of amounts, dates and times with the texts a player should see, in
 * English and in Chinese. The texts come from the Config tables of the current language, so each
 * change of language goes through Speak, and each test ends in English again.
 */
#include "client/tables/Readable.h"
#include "engine/system/Paths.h"

#include "client/core/Global.h"
#include "client/core/ItemId.h"
#include "client/tables/Config.h"

using namespace std;
using namespace Rivu;

namespace {
struct ReadableTest : testing::Test {
	static void SetUpTestSuite() { Speak("EN"); }

	static void Speak(const Text &lang)
	{
		// The language comes first, because Init reads the texts of the language that is set at
		// that moment.
		Global::SetLang(lang);
		Config::Init();
	}

	void TearDown() override { Speak("EN"); }
};
}

TEST_F(ReadableTest, AmountsAreShortAndNeverTooHigh)
{
	// Most forms cut digits off and do not round: 99,999 is "99.99K", not "100K". From three
	// digits before the point on, the decimals go too, so 999,999 is "999K". The floats column
	// rounds to seven digits instead: 12,345,678 gives "12.34568M". Negative amounts are not
	// shortened.
	struct {
		int64_t value;
		const char *coins, *fixed, *wallet, *km, *floats, *ints;
	} cases[] = {
		{999, "999", "999", "999", "999", "999", "999"},
		{1001, "1K", "1K", "1,001", "1K", "1.001K", "1001"},
		{1010, "1.01K", "1.01K", "1,010", "1K", "1.01K", "1010"},
		{1500, "1.5K", "1.5K", "1,500", "1K", "1.5K", "1500"},
		{99'999, "99.99K", "99.99K", "99,999", "99K", "99.999K", "99K"},
		{999'999, "999K", "999K", "999,999", "999K", "999.999K", "999K"},
		{12'345'678, "12.34M", "12,345K", "12,345,678", "12M", "12.34568M", "12M"},
		{1'234'567'890'123, "1,234B", "1,234,567,890K", "1,234,567M", "1234B", "1234.568B", "1234B"},
		{-5000, "-5000", "-5000", "-5,000", "-5000", "-5000", "-5000"},
	};

	for(const auto &c : cases) {
		EXPECT_EQ(Readable::FormatNumber(c.value), c.coins);
		EXPECT_EQ(Readable::FormatNumber(c.value, "K"), c.fixed);
		EXPECT_EQ(Readable::FormatMinNumber(c.value), c.wallet);
		EXPECT_EQ(Readable::FormatNumberToKM(c.value), c.km);
		EXPECT_EQ(Readable::FormatNumberToFloatKMB(c.value), c.floats);
		EXPECT_EQ(Readable::FormatNumberToIntKMB(c.value), c.ints);
	}
}

TEST_F(ReadableTest, AmountsAreCountedAsTheLanguageDoes)
{
	// With 5 as the second argument, 12345 with its five digits is shortened, while 1234 is
	// written in full.
	EXPECT_EQ(Readable::MoneyFormat(12345, 5), "12K");
	EXPECT_EQ(Readable::MoneyFormat(1234, 5), "1,234");
	EXPECT_EQ(Readable::AbbrWan(10'000), "10K");
	EXPECT_EQ(Readable::FormatItemCount(CurrencyId::COINS, 5'630'000) + " " + Readable::FormatItemCount(ItemId::LOCK, 2), "5.63M x2");
	EXPECT_EQ(Readable::AbbrWanGreatThan10000(1000), "1K");

	Speak("CN");
	// Chinese counts in steps of 10,000 (万) and 100,000,000 (亿), so 12345 is cut to 1万 and
	// 123,456,789 to 1.23亿.
	EXPECT_EQ(Readable::MoneyFormat(12345, 5), "1万");
	EXPECT_EQ(Readable::MoneyFormat(123'456'789, 5), "1.23亿");
	EXPECT_EQ(Readable::MoneyFormat(200'000'000, 5), "2亿");
	const pair<int, const char *> AMOUNTS[] = {
		{9999, "9,999"},
		{20'000, "2万"},
		{50'500, "5.05万"},
		{3'456'789, "345万"},
		{30'000'000, "3,000万"},
		{250'000'000, "2.5亿"},
	};
	for(auto [value, text] : AMOUNTS)
		EXPECT_EQ(Readable::FormatNumber(value), text);

	EXPECT_EQ(Readable::FormatCountdown2(90'061), "1天1时");
	EXPECT_EQ(Readable::Level(40), "40级");
	EXPECT_EQ(Readable::AbbrWan(9999), "9999");
	// AbbrWan shortens from 10,000 on, AbbrWanGreatThan10000 in Chinese only from 100,000 on.
	EXPECT_EQ(Readable::AbbrWan(10'000), "1万");
	EXPECT_EQ(Readable::AbbrWanGreatThan10000(99'999), "99999");
	EXPECT_EQ(Readable::AbbrWanGreatThan10000(100'000), "10万");
	// The year, the seconds and the leading zeros of month and day are dropped.
	EXPECT_EQ(Readable::FormatDate("2026-01-31 10:00", "2026-02-03 09:30:59"), "1月31日10:00-2月3日09:30");
	EXPECT_THROW(Readable::FormatDate("soon", "later"), Error);
}

TEST_F(ReadableTest, TimesAndNamesFitTheirPlaces)
{
	EXPECT_EQ(Readable::FormatCountdown(3661), "01:01:01");
	// Hours run on past a day: 360,000 seconds are 100 hours.
	EXPECT_EQ(Readable::FormatCountdown(360'000), "100:00:00");
	EXPECT_EQ(Readable::FormatCountdown(-1), "00:00:00");

	// Shows the largest unit and the one right below it, if that is not zero. 86,461 seconds are a
	// day, no hours and 61 seconds, so only "1d" is left.
	const pair<int, const char *> COUNTDOWNS[] = {
		{90'061, "1d 1h"},
		{86'461, "1d"},
		{3600, "1h"},
		{3661, "1h 1m"},
		{184, "3m 4s"},
		{60, "1m"},
		{7, "7s"},
		{-5, "0s"},
	};
	for(auto [seconds, text] : COUNTDOWNS)
		EXPECT_EQ(Readable::FormatCountdown2(seconds), text);
}
