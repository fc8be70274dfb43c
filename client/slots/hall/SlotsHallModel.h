#pragma once

#include "PerPlayer.h"
#include "SlotsDataParser.h"

namespace NS_SLOTS {
// What the slots hall remembers beyond its scene.
struct SlotsHallModel : Shared {
	// Whether the very first spin, or the first shot, on this device has still to be told to those who brought the player.
	// Whichever comes first is told, the other one never.
	static void GetFirstOperatorState();
	static void SetFirstOperator(const Text &name);

	// The fish tables' content is being fetched: nobody goes there meanwhile.
	static inline PerPlayer<bool> isFishSyncing = false;
	static inline PerPlayer<int32_t> spin_count_total = 0;
	static inline PerPlayer<bool> first_spin = true, first_fire = true;
};
}
