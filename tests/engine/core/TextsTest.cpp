/*
 * Checks the text helpers: positions counted in UTF-16 units over UTF-8 text, splitting and
 * trimming, strict reading of numbers, and formatting with patterns in braces. The formatting
 * cases stand in a table of pattern, value and result, so that a new rule needs just one more row.
 */
#include "engine/core/Encodings.h"
#include "engine/core/Format.h"

using namespace std;

TEST(Texts, CountInUnitsOfUtf16)
{
	// One unit each for the first two characters and two for the emoji.
	EXPECT_EQ(Texts::Length("a激😀"), 4);
	EXPECT_EQ(Texts::Sub("a激😀b", 1, 3), "激😀");
	// A cut through the middle of a pair leaves a replacement character instead of half an emoji.
	EXPECT_EQ(Texts::Sub("a😀", 0, 2), "a\uFFFD");
	EXPECT_EQ(Texts::Sub("123456", 4), "56");
	EXPECT_THROW(Texts::Sub("激光", 1, 2), RangeError);
	// The byte order mark is dropped, and each of the four bad bytes becomes a replacement
	// character of its own.
	EXPECT_EQ(Encodings::ToValidUtf8("\xEF\xBB\xBFok\xC0\xAF\xE6\xBF"), "ok\uFFFD\uFFFD\uFFFD\uFFFD");
}

TEST(Texts, SplitTrimAndReplace)
{
	SharedList<Text> parts = Texts::Split(":1item:13101:1", ":1");
	ASSERT_EQ(parts.Size(), 4);
	// The separator ":1" also matches inside ":13101", which leaves "3101"; at both ends it yields
	// empty parts.
	EXPECT_EQ(Texts::Join(parts, "|"), "|item|3101|");
	EXPECT_EQ(Texts::Split("", ",").Size(), 1);
	EXPECT_EQ(Texts::Trim("\u3000 a b\r\n"), "a b");
	EXPECT_EQ(Texts::Trim("[a]", "[]"), "a");
	EXPECT_EQ(Texts::Replace("aXbX", "X", "\n"), "a\nb\n");
	EXPECT_EQ(Texts::Lower("ÄBC激"), "Äbc激");
}

TEST(Texts, NumbersAreReadWholeOrNotAtAll)
{
	EXPECT_EQ(Texts::ToInt32(" 0052 "), 52);
	EXPECT_EQ(Texts::ToInt64("+9007199254740993"), 9007199254740993);
	EXPECT_EQ(Texts::ToInt32("-101", 2), -5);
	// 2147483648 is one more than an int32_t holds. The Parse methods report failure by an empty
	// result, the To methods by an exception.
	for(const char *text : {"", " ", "1.0", "1,000", "2147483648", "+-1", "--1", "0x10", "1 2"}) {
		EXPECT_FALSE(Texts::ParseInt32(text)) << text;
		EXPECT_THROW(Texts::ToInt32(text), ParseError);
	}
	for(const char *text : {"", "inf", "nan", "1,5", "1e999", "0x1p3", "."})
		EXPECT_FALSE(Texts::ParseFloat(text)) << text;
}

TEST(Texts, Formats)
{
	struct Case {
		Text pattern;
		Variant value;
		Text result;
	};
	// Halves are rounded away from zero as they read in decimal: 2.675 gives 2.68, although the
	// double lies slightly below it. A result that rounds to zero loses its minus, as -0.04 does.
	const Case CASES[] = {
		{"{0}{0}", 7, "77"},
		{"none", 7, "none"},
		{"{{{0}}}", 7, "{7}"},
		{"{0,4}|{0,-4}|", 7, "   7|7   |"},
		{"{0:D2}", 5, "05"},
		{"{0:D2}", 100, "100"},
		{"{0:D4}", -5, "-0005"},
		{"{0:D1}", 0, "0"},
		{"{0:F1}", 0.25, "0.3"},
		{"{0:F1}", -0.04, "0.0"},
		{"{0:F2}", 2.675, "2.68"},
		{"{0:F0}", 9.5f, "10"},
		{"{0:F2}", 1e-20, "0.00"},
		{"{0:N0}", 1234567, "1,234,567"},
		{"{0:N0}", int64_t(-9007199254740993), "-9,007,199,254,740,993"},
		{"{0:N0}", 999.5, "1,000"},
		{"{0:N0}", 1e15, "1,000,000,000,000,000"},
		{"{0:P0}", 0.25f, "25%"},
		{"{0:P0}", 0.005, "1%"},
		{"{0:0.##}", 1.5, "1.5"},
		{"{0:0.##}", 2.0, "2"},
		{"{0:0.00}", 0.3f * 100, "30.00"},
		{"{0:0.#%}", 0.1234, "12.3%"},
		{"{0:#,##0}", 1000, "1,000"},
		{"{0:00}", 3, "03"},
		{"{0}", 0.99f, "0.99"},
		{"{0}", 12.345678f, "12.34568"},
		{"{0}", 0.00001f, "1E-05"},
		{"{0}", true, "True"},
		{"{0}", {}, ""},
		{"{0:N0}", "text", "text"},
	};

	for(const auto &[pattern, value, result] : CASES)
		EXPECT_EQ(Texts::Format(pattern, value), result) << pattern;
	EXPECT_EQ(Texts::Format("{0:D2}:{1:D2}:{2:D2}", 1, 2, 3), "01:02:03");
	EXPECT_EQ(Texts::Format("{1} {0}", Args{1, "a"}), "a 1");
	// The number picks the word: 1 takes the first, 12 the second, even when it comes as a text.
	EXPECT_EQ(Texts::Format("{0} {0|game|games}, {1} {1|day|days}", 1, "12"), "1 game, 12 days");
	for(const char *pattern : {"{1}", "{", "}", "{x}", "{-1}", "{0,99999999}", "{0:Q}", "{0:abcd}", "{0:D2} {"})
		EXPECT_THROW(Texts::Format(pattern, 1), ParseError) << pattern;
}
