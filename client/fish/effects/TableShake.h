#pragma once

namespace Rivu {
// Moves the whole table below the seats. Only one shake runs at a time, and a custom one is not disturbed.
struct TableShake {
	static void Small();
	static void Strong();
	// About so many seconds; strength in the table's units.
	static void Customize(float time, float strength);
	// Nearer, and slowly back.
	static void Zoom();

	static inline bool isCustomizeShake = false;
};
}
