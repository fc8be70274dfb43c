#pragma once

#include "Texts.h"

namespace Rivu {
class Books;

// The others in this world: those that sit at the fish tables, and some who do not.
struct OtherPlayers {
	// How many there are for each seat of a table.
	static constexpr int GUESTS = 20;
	static int64_t AtSeat(int seat, int guest) { return 20000 + seat + 10 * guest; }
	// Empty for whoever does not exist. Nobody has the player's own name.
	static Text Name(const Books &books, int64_t userId);
};
}
