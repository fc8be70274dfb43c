#pragma once

#include "Account.h"

namespace Rivu {
// The player's way over the treasure island.
struct JourneyProgress {
	int pos = 0, mission = 1;
	std::vector<int> openedChests;
	// The day on which the player last got the daily dice.
	int64_t diceDay = -1;
	// How many dice were thrown on that day.
	int thrown = 0;
	// The day for which `foundDice` counts.
	int64_t foundDay = -1;
	// How many dice fish have brought on that day.
	int foundDice = 0;
	// Caught fish since the last one that brought a die.
	int catches = 0;
	// Whether the prize of the day's task was taken.
	bool isTaken = false;
	NOTED_AS({"pos", pos}, {"mission", mission}, {"opened", openedChests}, {"day", diceDay}, {"foundOn", foundDay}, {"thrown", thrown},
		{"fish", catches}, {"found", foundDice}, {"isTaken", isTaken});
};

namespace Notes {
	inline const Note<JourneyProgress> JOURNEY{"journey"};
}
}
