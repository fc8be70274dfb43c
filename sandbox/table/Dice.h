#pragma once

#include <random>

namespace Rivu {
// The luck of a table: the same seed gives the same.
struct Dice : std::mt19937 {
	explicit Dice(unsigned seed) : std::mt19937(seed) {}
	using std::mt19937::operator();
	// From 0 to sides - 1.
	int operator()(int sides) { return int((*this)() % unsigned(sides)); }
	// True once in `times` on average, which need not be a whole number.
	bool IsOneIn(double times) { return double((*this)()) * times < double(max()); }
};
}
