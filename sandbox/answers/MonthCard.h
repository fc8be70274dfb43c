#pragma once

#include "Sandbox.h"

namespace Rivu {
struct MonthCard {
	// A new day has a new gift.
	static void Greet(Sandbox &server);
};
}
