#pragma once

#include "Books.h"

namespace Rivu {
// What the player plays with at slot machines.
struct Bets {
	static constexpr int64_t LOWEST = 1000, USUAL = 10'000;
	// What he has last played, unless his coins would soon be gone; else what they last for a while with.
	static int64_t Bearable(const Books &books, int64_t last);
	// At whichever machine he was last.
	static int64_t Played(const Books &books);
	// The highest one up to that, as most machines have it: 1, 2 or 5 with zeros.
	static int64_t Within(int64_t most);
	// A machine whose lowest bet is higher than his changes nothing for the others.
	static void Note(Books &books, int64_t bet, int64_t lowest);
};
}
