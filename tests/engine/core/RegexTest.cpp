/*
 * Checks that matches are found and counted by characters, not bytes, and that wrong patterns
 * throw.
 */
#include "engine/core/Regex.h"

using namespace std;

TEST(Regex, FindsCharacters)
{
	auto match = Regex("激光(.*)\\*(\\d+)").First("😀激光炮*２5!");
	ASSERT_TRUE(match);
	// The emoji before the match counts as two units of UTF-16.
	EXPECT_EQ(match->from, 2);
	EXPECT_EQ(match->groups.At(1), "炮");
	EXPECT_EQ(match->groups.At(2), "２5");
	EXPECT_FALSE(Regex("^b(?=c)").First("abc"));
	// Trying every way to split the 60 letters would never end in practice.
	EXPECT_FALSE(Regex("^(a+)+$").First(Text(60, 'a') + "b"));
	EXPECT_THROW(Regex("("), ParseError);
}
