#pragma once

#include "Sandbox.h"

namespace Rivu {
// The inbox of the slots hall, with some coins each day.
struct Inbox {
	// Whether the letter of the day has still to be shown.
	static bool IsDue(const Account &account, double now);
	static void OnLogin(Sandbox &server);
	// 1 when a window has opened by itself in the hall since login: there is one for each visit.
	static inline const Note<int> GREETED{"hallGreeted"};
};
}
