#pragma once

#include "PerPlayer.h"
#include "SlotsDataParser.h"

namespace Rivu {
struct GameData;
}

namespace NS_SLOTS {
// The state of the slots hall that outlives its scene.
struct SlotsHallModel : Shared {
	static void Apply(const GameData &msg);
	// Loads whether the first spin and the first shot on this device are still to be reported. Only the earlier one is.
	static void GetFirstOperatorState();
	// Reports the first spin or shot, by the name of its setting.
	static void SetFirstOperator(const Text &name);
	// Returns how many spins the player has made by now.
	static int32_t CountSpin();
	// A download of the fish tables' content begins; false when one is running already.
	static bool BeginFishSync();
	static void EndFishSync() { isFishSyncing = false; }

	// While that content is being downloaded, the player cannot go there.
	static inline PerPlayer<bool, SlotsHallModel> isFishSyncing = false;
	// All spins that the player has ever paid for.
	static inline PerPlayer<int32_t, SlotsHallModel> spin_count_total = 0;
	// Whether they are still to be reported.
	static inline PerPlayer<bool, SlotsHallModel> first_spin = true, first_fire = true;
};
}
