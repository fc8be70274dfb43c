#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// The window that opens by itself when the player enters the slots hall, one for each visit. The client opens the guide, the dice or an
// offer, as "game_data" tells it to. The mail of the day is a message, sent when there is room for it.
struct HallGreeting {
	// Whether neither the guide nor the dice are shown, so that a mail can be.
	static bool HasRoomForMail(const Account &account);
};
}
