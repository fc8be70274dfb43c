#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// The player's way over the treasure island.
struct JourneyProgress {
	// Begins anew when the player has reached the last place.
	struct Round {
		int place = 0;
		int mission = 1;
		// The opened chests, by their places.
		std::vector<int> openedChests{};
		SAVED(place, mission, openedChests);
	} round{};

	// What the player has done on the last day.
	struct Day {
		int64_t day = 0;
		int thrownDice = 0;
		// The reward for the day's throws.
		bool isRewardClaimed = false;
		// The dice that fish have brought.
		int foundDice = 0;
		SAVED(day, thrownDice, isRewardClaimed, foundDice);
	} today{};

	// The last day on which the player got the daily dice.
	int64_t lastDiceDay = 0;
	// Caught fish since the last one that brought a die.
	int catches = 0;

	SAVED(round, today, lastDiceDay, catches);

	// Whether the reward for the day's throws waits.
	bool IsRewardDue() const;
	// Whether the player stands at a chest that is not open yet.
	bool IsAtChest() const;
	int64_t MissionReward() const;
};

namespace Saved {
	inline const SavedValue<JourneyProgress> JOURNEY{"journey"};
}
}
