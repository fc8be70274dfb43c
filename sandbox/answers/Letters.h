#pragma once

#include "Books.h"

namespace Rivu {
// What is written to the player, beside the letters that everybody gets.
struct Letters {
	enum From { SYSTEM = 1, PLAYER = 4 };
	// With something in it, or nothing.
	static void Write(Books &books, double now, From kind, const Text &from, const Text &text, const Text &thing = "", int64_t count = 0);
};
}
