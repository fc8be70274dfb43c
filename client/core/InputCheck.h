#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// Checks the form of what a player has typed.
class InputCheck {
public:
	static bool CheckPhoneNumberFormat(const Text &phoneNumber);
	static bool CheckIsNumber(const Text &text);
	static bool CheckVerificationCodeFormat(const Text &code);
	static bool CheckPasswordFormat(const Text &password);
	static bool CheckResetPasswordFormat(const Text &password);
	// An identity number of 18 characters.
	static bool CheckIDCard18(const Text &id);
	// An identity number of the older form, with 15 digits.
	static bool CheckIDCard15(const Text &id);
};
}
