#pragma once

#include "sandbox/Sandbox.h"

namespace Rivu {
// The inbox of the slots hall, with some coins each day.
struct Inbox {
	// Whether the mail of the day has still to be shown.
	static bool IsDue(const Account &account, double now);
	static void SendDueMail(Sandbox &server);
};
}
