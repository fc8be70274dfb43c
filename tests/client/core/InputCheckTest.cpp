/*
 * Runs each check over texts that it must accept and texts that it must refuse.
 */
#include "client/core/InputCheck.h"

using namespace std;
using namespace Rivu;

TEST(InputCheck, TextsAreChecked)
{
	// The table also fixes what the checks let pass: a character behind the eleven digits of a
	// phone number, and an empty text as a number. Identity cards with 30 February or a wrong last
	// character are refused.
	struct {
		bool (*check)(const Text &);
		vector<const char *> right, wrong;
	} cases[] = {
		{&InputCheck::CheckPhoneNumberFormat, {"13912345678", "13912345678x"}, {"12912345678", "1391234567", ""}},
		{&InputCheck::CheckIsNumber, {"", "007"}, {"-1", "1a"}},
		{&InputCheck::CheckVerificationCodeFormat, {"012345"}, {"12345", "1234567"}},
		{&InputCheck::CheckPasswordFormat, {"abcdef", "A1b2C3"}, {"abcde", "abc def"}},
		{&InputCheck::CheckResetPasswordFormat, {"abc123"}, {"abcdef", "123456", "a1"}},
		{&InputCheck::CheckIDCard18, {"11010519491231002X", "11010519491231002x"},
			{"110105194912310021", "10010519491231002X", "110105194902300020", "1101051949123100", ""}},
		{&InputCheck::CheckIDCard15, {"110105491231002"}, {"110105490230002", "100105491231002", "11010549123100"}},
	};

	for(const auto &c : cases) {
		for(const char *text : c.right)
			EXPECT_TRUE(c.check(text)) << text;
		for(const char *text : c.wrong)
			EXPECT_FALSE(c.check(text)) << text;
	}
}
