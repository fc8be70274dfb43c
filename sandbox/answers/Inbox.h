#pragma once

#include "Sandbox.h"

namespace Rivu {
// The box of the slots hall, which has some coins each day.
struct Inbox {
	static void Greet(Sandbox &server);
};
}
