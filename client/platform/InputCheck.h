#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// Checks the form of what a player has typed.
class InputCheck {
public:
	static bool CheckPhoneNumberFormat(const Text &phoneNum);
	static bool CheckIsNumber(const Text &strNumber);
	static bool CheckVerificationCodeFormat(const Text &strNumber);
	static bool CheckPasswordFormat(const Text &strNumber);
	static bool CheckResetPasswordFormat(const Text &strNumber);
	// An identity number of 18 characters.
	static bool CheckIDCard18(const Text &id);
	// An identity number of the older form, with 15 digits.
	static bool CheckIDCard15(const Text &id);
};
}
