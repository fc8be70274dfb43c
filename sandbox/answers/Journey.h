#pragma once

#include "Account.h"

namespace Rivu {
// The player's way over the treasure island.
struct JourneyProgress {
	// Begins anew when the player has reached the last place.
	struct Round {
		int place = 0;
		int mission = 1;
		// By their places.
		std::vector<int> openedChests{};
	} round{};

	// The last day on which the player got the daily dice.
	struct DiceDay {
		int64_t day = -1;
		int thrownDice = 0;
		bool isPrizeTaken = false;
	} diceDay{};

	// The dice that fish have brought on a day.
	struct FoundDice {
		int64_t day = -1;
		int count = 0;
	} foundDice{};

	// Caught fish since the last one that brought a die.
	int catches = 0;

	NOTED_AS({"pos", round.place}, {"mission", round.mission}, {"opened", round.openedChests}, {"day", diceDay.day},
		{"thrown", diceDay.thrownDice}, {"isTaken", diceDay.isPrizeTaken}, {"foundOn", foundDice.day}, {"found", foundDice.count},
		{"fish", catches});
};

namespace Notes {
	inline const Note<JourneyProgress> JOURNEY{"journey"};
}
}
