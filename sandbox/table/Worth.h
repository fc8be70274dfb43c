#pragma once

#include "Books.h"

namespace Rivu {
// What things are worth to one player, in coins. A card fires with his best cannon, and a gift of his first day is none on his
// thirtieth: whoever gives, draws or sells something asks here, so that all reckon alike.
struct Worth {
	// A shot of his best cannon.
	static int64_t Shot(const Books &books);
	// So many of an item of the tables.
	static double Of(const Books &books, int itemId, double count = 1);
	// A gift of so many shots, in a number that is easy to read.
	static int64_t Gift(const Books &books, double shots);
};
}
