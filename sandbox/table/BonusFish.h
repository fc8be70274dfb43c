#pragma once

#include "Books.h"

namespace Rivu {
// A part of what bonus fish and bosses give goes into a pool; five of them earn a draw.
struct BonusFish {
	static constexpr int TYPE = 3;
	// With what it gave.
	static void Count(Books &books, const Json &items);
	// Pays one of the six prizes and tells which; none for who has too few.
	static Json Draw(Books &books, std::mt19937 &dice);
};
}
