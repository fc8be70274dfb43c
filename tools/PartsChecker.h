// Finds what a slot machine, a fish, an event or what is sold lacks: each of them is spread over tables, templates, texts
// and odds, which no other check holds against each other.
#pragma once

#include "ReferenceChecker.h"

namespace Rivu {
class PartsChecker {
public:
	explicit PartsChecker(ReferenceChecker &names) : names(names) {}
	void CheckMachines();
	void CheckFish();
	void CheckEvents();
	void CheckGoods();
	// What tables name: pictures, templates, sounds.
	void CheckCells();
	void CheckTimetable();

private:
	void CheckOdds(const Text &file, const Json &odds);
	void CheckPayback(const Text &file, const Text &machine);
	// All that the reels can show has a picture, and what leads from game to game a window.
	void CheckView(const Text &file, const Json &odds, const Text &bundle);

	ReferenceChecker &names;
};
}
