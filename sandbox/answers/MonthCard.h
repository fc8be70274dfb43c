#pragma once

#include "Sandbox.h"

namespace Rivu {
struct MonthCard {
	// Makes the gift of a new day available.
	static void OnLogin(Sandbox &server);
};
}
