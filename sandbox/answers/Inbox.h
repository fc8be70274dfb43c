#pragma once

#include "Sandbox.h"

namespace Rivu {
// The box of the slots hall, which has some coins each day.
struct Inbox {
	// The letter of the day has still to be shown.
	static bool IsDue(const Books &books, double now);
	static void Greet(Sandbox &server);
	// Noted when a window of the hall has come by itself since he logged in: one is enough, and the letter waits behind the mail.
	static constexpr const char *GREETED = "hallGreeted";
};
}
