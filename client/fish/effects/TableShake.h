#pragma once

#include "PerPlayer.h"

namespace Rivu {
// Moves the whole table below the seats. Only one shake runs at a time, and a custom one is not disturbed.
struct TableShake {
	static void Small();
	static void Strong();
	// About so many seconds; strength in the table's units.
	static void Customize(float time, float strength);
	// Nearer, and slowly back.
	static void Zoom();
	// To each of these sizes in its time, or that part of the way; the last one should be 1. A shake ends it.
	struct Size { float x, y, seconds; };
	static void Swing(std::initializer_list<Size> sizes, float part = 1);

	static inline PerPlayer<bool> isCustomizeShake = false;
};
}
