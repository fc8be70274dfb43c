#pragma once

#include "Sandbox.h"

namespace Rivu {
// Chooses the window that opens by itself when the player enters the slots hall, one for each visit: the guide, the dice, the letter of
// the day, or an offer.
struct HallGreeting {
	// Writes for the client which windows are due.
	static void WriteDueWindows(Sandbox &server);
	// Whether neither the guide nor the dice are shown, so that a letter can be.
	static bool HasRoomForLetter(const Account &account);
};
}
