#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// The pigs of a colour, which are broken on the week's last day.
struct PigRow {
	static constexpr int PIGS = 7;

	int hammers = 0;
	// For each pig the number of its prize, from 1 on, or 0 while it is whole.
	std::vector<int> prizes = std::vector<int>(PIGS);
};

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
	PigRow goldPigs{}, silverPigs{};

	SAVED_AS({"week", week}, {"day", today.day}, {"task", today.missionIndex}, {"done", today.done}, {"ahead", today.doneAhead},
		{"points", points}, {"opened", openedChests}, {"gold", goldPigs.hammers}, {"silver", silverPigs.hammers},
		{"goldPigs", goldPigs.prizes}, {"silverPigs", silverPigs.prizes});
};

namespace Saved {
	inline const SavedValue<MissionProgress> MISSIONS{"missions"};
}
}
