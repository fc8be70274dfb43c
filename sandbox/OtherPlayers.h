#pragma once

#include "Texts.h"

namespace Rivu {
// The others in this world: those that sit at the fish tables, and some who do not.
struct OtherPlayers {
	// Who sits there when so many have come and gone.
	static int64_t AtSeat(int seat, int guest) { return 20000 + seat + 10 * guest; }
	// Empty for whoever does not exist.
	static Text Name(int64_t userId);
};
}
