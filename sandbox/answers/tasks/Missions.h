#pragma once

#include "LuckyPigs.h"
#include "sandbox/Sandbox.h"

namespace Rivu {
struct MissionDay {
	// As ServerDay counts them.
	int64_t day = 0;
	// The current mission's place in the day's list.
	int missionIndex = 0;
	int64_t done = 0;
	// Progress of the next mission while this one waits to be claimed.
	int64_t doneAhead = 0;
};

// The player's progress in the missions of a week.
struct MissionProgress {
	int64_t week = 0;
	MissionDay today{};
	// The points of the week, which open chests.
	int points = 0;
	// The chests that were opened, by index.
	std::vector<int> openedChests{};
	LuckyPigs pigs{};

	SAVED_AS({"week", week}, {"day", today.day}, {"task", today.missionIndex}, {"done", today.done}, {"ahead", today.doneAhead},
		{"points", points}, {"opened", openedChests}, {"gold", pigs.gold.hammers}, {"silver", pigs.silver.hammers},
		{"goldPigs", pigs.gold.prizes}, {"silverPigs", pigs.silver.prizes});

	// Pays for a day or a week that is over, and returns the current state.
	static MissionProgress Settle(Sandbox &server);
};

namespace Saved {
	inline const SavedValue<MissionProgress> MISSIONS{"missions"};
}
}
