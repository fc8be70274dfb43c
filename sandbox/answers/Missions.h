#pragma once

#include "Account.h"

namespace Rivu {
// The player's progress in the missions of a week, and what stands ready for its last day.
struct MissionProgress {
	// There are so many pigs of each colour.
	static constexpr int PIGS = 7;

	int64_t week = 0, day = 0;
	// The current mission's place in the day's list.
	int missionIndex = 0;
	int64_t done = 0;
	// Progress of the next mission while this one waits to be collected.
	int64_t doneAhead = 0;
	int points = 0;
	// The chests that were opened, by index.
	std::vector<int> openedChests;
	// Hammers of both colours.
	int goldHammers = 0, silverHammers = 0;
	// The index of the prize in each broken pig, from 1 on.
	std::vector<int> goldPigs = std::vector<int>(PIGS);
	std::vector<int> silverPigs = std::vector<int>(PIGS);

	NOTED_AS({"week", week}, {"day", day}, {"task", missionIndex}, {"done", done}, {"ahead", doneAhead}, {"points", points},
		{"opened", openedChests}, {"gold", goldHammers}, {"silver", silverHammers}, {"goldPigs", goldPigs}, {"silverPigs", silverPigs});
};

namespace Notes {
	inline const Note<MissionProgress> MISSIONS{"missions"};
}
}
