#pragma once

#include "Books.h"

namespace Rivu {
// The daily dice of the slots hall.
struct SlotsDice {
	// Notes which of them open by themselves now, as the game reads it. One thing greets who comes to the hall, the rest waits
	// for his next visits: the guide, the dice, the letter of the day, an offer.
	static void Greet(Books &books, double now);
	// Nothing that goes before a letter greets him now.
	static bool LeaveRoom(const Books &books);
};
}
