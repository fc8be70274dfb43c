#pragma once

#include "Books.h"

namespace Rivu {
// What is the player's and has no use for him: a second cannon of a kind, a core when the Guardian has grown, wings that he wears for
// good. The bag changes it for diamonds, and whoever gives such things asks here first, so that nobody wins one.
struct Spares {
	// How many of so many he can't use.
	static int64_t Of(const Books &books, int itemId, int64_t count);
	static int64_t Of(const Books &books, int itemId) { return Of(books, itemId, books.Count(Books::Item(itemId))); }
	// What the bag gives for so many.
	static int64_t Diamonds(int itemId, int64_t count);
	// Whether he could not use all of so many more.
	static bool Has(const Books &books, const Text &thing, int64_t more = 1);
	// A piece of that relic, or once it is complete the laser for his cannon.
	static int RelicOrLaser(const Books &books, int relic);
	// These prizes as messages list them, with diamonds in the place of what would be to spare.
	static Json Prizes(const Books &books, std::initializer_list<std::pair<Text, int64_t>> things);
};
}
