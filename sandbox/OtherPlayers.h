#pragma once

#include "Texts.h"

namespace Rivu {
// The others in this world: those that sit at the fish tables, and some who do not.
struct OtherPlayers {
	// How many there are for each seat of a table.
	static constexpr int GUESTS = 20;
	static int64_t AtSeat(int seat, int guest) { return 20000 + seat + 10 * guest; }
	// Empty for whoever does not exist.
	static Text Name(int64_t userId);
};
}
