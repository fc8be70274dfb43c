/*
 * Checks that Base64 gives back what went in, even bytes that aren't UTF-8, and refuses wrong
 * padding, and that ByteReader throws at the end of its bytes.
 */
#include "engine/core/Encodings.h"
#include "engine/core/ByteReader.h"

using namespace std;

TEST(Encodings, ComeBackFromBase64)
{
	for(const char *text : {"", "a", "ab", "abc", "\xFF\x80\xFE"})
		EXPECT_EQ(Encodings::FromBase64(Encodings::Base64(text)), text);
	for(const char *text : {"YQ", "YQ=", "Y===", "YQ=a", "Y$=="})
		EXPECT_THROW(Encodings::FromBase64(text), ParseError) << text;
}

TEST(ByteReader, StaysWhereItIsWhenTheBytesEnd)
{
	ByteReader in("\x01\x02\xFF\xFF\xFF\xFF\x00");
	// The low byte comes first: 01 02 is 0x201.
	EXPECT_EQ(in.ReadInt16(), 0x201);
	EXPECT_EQ(in.ReadInt32(), -1);
	EXPECT_THROW(in.ReadInt32(), RangeError);
}
