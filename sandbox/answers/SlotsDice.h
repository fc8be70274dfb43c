#pragma once

#include "Account.h"

namespace Rivu {
// The daily dice of the slots hall.
struct SlotsDice {
	// Notes which windows open by themselves in the hall, one for each visit: the guide, the dice, the letter of the day, an offer.
	static void OnLogin(Account &account, double now);
	// Whether neither the guide nor the dice are shown, so that a letter can be.
	static bool HasRoomForLetter(const Account &account);
};
}
