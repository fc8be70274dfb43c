/*
 * Adds a signed 64-bit step to an amount whose type may be narrower.
 */
#pragma once

namespace Rivu {
// Clamps instead of overflowing.
template <class T> void AddSaturated(T &amount, int64_t by)
{
	// The step's sign tells which limit was crossed: an int32_t at 2147483647 plus 1 stays there.
	if(__builtin_add_overflow(amount, by, &amount))
		amount = by > 0 ? std::numeric_limits<T>::max() : std::numeric_limits<T>::min();
}
}
