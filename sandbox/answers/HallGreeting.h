#pragma once

#include "Account.h"

namespace Rivu {
// Chooses the window that opens by itself when the player enters the slots hall, one for each visit: the guide, the dice, the letter of
// the day, or an offer.
struct HallGreeting {
	// Whether neither the guide nor the dice are shown, so that a letter can be.
	static bool HasRoomForLetter(const Account &account);
};
}
