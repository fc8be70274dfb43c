#pragma once

#include "Books.h"

namespace Rivu {
// The daily dice of the slots hall.
struct SlotsDice {
	// Notes which of them can be thrown today, as the game reads it.
	static void Greet(Books &books, double now);
};
}
