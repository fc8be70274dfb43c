/*
 * Tests typed text against patterns. Identity numbers must also begin with a listed region and
 * contain a date that parses, and the longer form must end in the right check character.
 */
#include "InputCheck.h"

#include "engine/core/DateTime.h"
#include "engine/core/Regex.h"

using namespace std;

namespace Rivu {
namespace {
	bool Matches(const Text &text, const char *pattern) { return bool(Regex(pattern).First(text)); }

	bool HasRegion(const Text &id)
	{
		static const set<Text> regions{"11", "12", "13", "14", "15", "21", "22", "23", "31", "32", "33", "34", "35", "36", "37", "41", "42",
			"43", "44", "45", "46", "50", "51", "52", "53", "54", "61", "62", "63", "64", "65", "71", "81", "82", "91"};
		return regions.contains(id.substr(0, 2));
	}

	bool IsDate(const Text &text, const char *pattern)
	{
		// Parse reports a bad date by throwing, which here is just a no.
		try {
			DateTime::Parse(text, pattern);
			return true;
		}
		catch(const Error &) {
			return false;
		}
	}
}

bool InputCheck::CheckPhoneNumberFormat(const Text &phoneNumber) { return Matches(phoneNumber, "^[1]+[3-9]+\\d{9}"); }
// An empty text passes too.
bool InputCheck::CheckIsNumber(const Text &text) { return Matches(text, "^[0-9]*$"); }
bool InputCheck::CheckVerificationCodeFormat(const Text &code) { return Matches(code, "^\\d{6}$"); }
bool InputCheck::CheckPasswordFormat(const Text &password) { return Matches(password, "^[0-9a-zA-Z]{6,20}$"); }

bool InputCheck::CheckResetPasswordFormat(const Text &password)
{
	// The two lookaheads demand a letter and a digit somewhere; the rest sets the alphabet and the
	// length.
	return Matches(password, "^(?=.*?[a-zA-Z])(?=.*?[0-9])[a-zA-Z0-9]{6,20}$");
}

bool InputCheck::CheckIDCard18(const Text &id)
{
	constexpr int WEIGHTS[] = {7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2};
	// The pattern goes first, since the steps after it count on 17 digits and one last character.
	if(!Matches(id, "^[1-9][0-9]{16}[0-9xX]$") || !HasRegion(id) || !IsDate(id.substr(6, 8), "yyyyMMdd"))
		return false;
	// The last character is a check digit.
	int sum = 0;
	for(size_t i = 0; i < size(WEIGHTS); ++i)
		sum += (id[i] - '0') * WEIGHTS[i];
	// The remainder picks the character: 0 asks for 1, 2 for x in either case, 10 for 2.
	return "10x98765432"[sum % 11] == (id[17] == 'X' ? 'x' : id[17]);
}

bool InputCheck::CheckIDCard15(const Text &id)
{
	// The year lacks its century: 800101 is read as 19800101.
	return Matches(id, "^[1-9][0-9]{14,17}$") && HasRegion(id) && IsDate("19" + id.substr(6, 6), "yyyyMMdd");
}
}
