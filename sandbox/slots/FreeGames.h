#pragma once

#include "MachineArchive.h"

namespace Rivu {
// The free games of a machine.
struct FreeGames {
	int left = 0, total = 0;
	// What they have won so far, together with the features in them.
	int64_t win = 0;

	void Begin(int count) { *this = {.left = count, .total = count}; }

	void Add(int count)
	{
		left += count;
		total += count;
	}

	void Serialize(MachineArchive &archive) { archive("freeWin", win)("freeLeft", left)("freeTotal", total); }
};

// What the player chooses before them: their kind, another feature, or the turn of a wheel.
struct FreeGamesChoice {
	// The player has yet to choose.
	bool isOpen = false;
	// The member of "choices" that the player has asked for, and the one that decides: some choices stand for any other one.
	Text wish, kind;

	void Serialize(MachineArchive &archive) { archive("choiceIsOpen", isOpen)("choiceWish", wish)("choiceKind", kind); }
};
}
