#pragma once

#include <random>

namespace Rivu {
// The random numbers of a table: the same seed gives the same fish and the same luck.
struct Rng : std::mt19937 {
	explicit Rng(unsigned seed) : std::mt19937(seed) {}
	// A number from 0 to count - 1.
	int Below(int count) { return int((*this)() % unsigned(count)); }
	// A number from `lowest` to `highest`, both included.
	int Between(int lowest, int highest) { return lowest + Below(highest - lowest + 1); }
	// Any of the items; there has to be one.
	template <class Items> const auto &Pick(const Items &items) { return items[Below(int(std::size(items)))]; }
	// True once in `times` on average.
	bool RollOneIn(int times) { return Below(times) == 0; }
	// RollOneIn for an average that is no whole number.
	bool RollOneIn(double times) { return double((*this)()) * times < double(max()); }
};
}
