// Finds missing parts of slot machines, fish, events and products. Each of these is spread over tables, templates, texts and rules,
// which no other check compares.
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
	void CheckCannons();
	void CheckSettings();
	void CheckTimetable();

private:
	void CheckRules(const Text &file, const Json &rules);
	void CheckPayback(const Text &file, const Text &machine);
	// Each symbol on the reels needs a picture, and each change from game to game a window.
	void CheckView(const Text &file, const Json &rules, const Text &bundle);

	ReferenceChecker &names;
};
}
