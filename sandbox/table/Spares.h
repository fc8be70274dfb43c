#pragma once

#include "Books.h"

namespace Rivu {
// Items without use for the player: a second cannon of a kind, a core for a grown Guardian, wings that are owned for
// good. The bag exchanges them for diamonds, and rewards ask here first, so that nobody wins one.
struct Spares {
	// How many of `count` have no use.
	static int64_t Of(const Books &books, int itemId, int64_t count);
	static int64_t Of(const Books &books, int itemId) { return Of(books, itemId, books.Count(Books::Item(itemId))); }
	// The price of the exchange.
	static int64_t Diamonds(int itemId, int64_t count);
	// Whether some of so many more would have no use.
	static bool Has(const Books &books, const Text &thing, int64_t more = 1);
	// A piece of that relic, or a laser when the relic is complete.
	static int RelicOrLaser(const Books &books, int relic);
	// The prizes as messages list them, with diamonds in place of items without use.
	static Json Prizes(const Books &books, std::initializer_list<std::pair<Text, int64_t>> things);
};
}
