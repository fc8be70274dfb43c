#pragma once

#include "client/core/PerPlayer.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace Rivu {
struct GameData;
}

namespace NS_SLOTS {
// The state of the slots hall that outlives its scene.
struct SlotsHallModel : Shared {
	static void Apply(const GameData &msg);
	// Whether the player has neither spun nor shot on this device.
	static bool GetFirstOperatorState();
	// The player spins, "first_spin", or shoots, "first_fire": reports what came first on this device.
	static void SetFirstOperator(const Text &name);
	// Returns how many spins the player has made by now.
	static int CountSpin();

	// While the content of the fish tables is being downloaded, no player can go there.
	static inline Owned<bool, SlotsHallModel> isFishSyncing = false;
	// Each download of fish content, with its retries, holds one of these.
	struct FishSync : Shared {
		FishSync() { isFishSyncing = true; }
		~FishSync() override { isFishSyncing = false; }
	};

	// All spins that the player has ever paid for.
	static inline PerPlayer<int, SlotsHallModel> spin_count_total = 0;
};
}
