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
	SAVED(day, missionIndex, done, doneAhead);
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
	SAVED(week, today, points, openedChests, pigs);

	// The current state. Pays for a day or a week that is over.
	static MissionProgress Settle(Sandbox &server);

	// Whether the player has claimed all missions of the day.
	bool AreOver() const;
	// Whether the current mission can be claimed.
	bool IsReached() const;
	// The rewards of the current mission.
	Json Rewards(const Account &account) const;
	int PointsOfMission() const;
	bool IsOpened(int chest) const { return std::ranges::count(openedChests, chest); }
	bool IsDue(int chest) const;
	// The first mission of a day brings a silver hammer, the last one a golden one.
	void Claim();
};

namespace Saved {
	inline const SavedValue<MissionProgress> MISSIONS{"missions"};
}
}
