#pragma once

#include "Products.h"
#include "ReferenceChecker.h"

namespace Rivu {
// Finds missing parts of slot machines, fish, events and products. Each of these is spread over tables, templates, texts and rules,
// which no other check compares.
class PartsChecker {
public:
	explicit PartsChecker(ReferenceChecker &checker) : references(checker) {}
	void CheckMachines();
	void CheckFish();
	void CheckEvents();
	void CheckGoods();
	void CheckNumberedTemplates();
	void CheckShownSkins();
	void CheckSettings();
	void CheckNewbieTasks();
	void CheckTimetable();

private:
	// Finds names in the sandbox's code and data that the timetable lacks.
	void CheckAskedFeatures(const std::set<Text> &listed);
	// Checks the parts that a machine of the game's own table needs in other files.
	void CheckMachineRow(const Text &name);
	bool IsBundleNameRight(const Text &name, const Config::SlotMachineLocalCfg &row);
	// These check the rules by which the sandbox deals.
	void CheckRuleNames(const Text &file, const Json &rules);
	void CheckPays(const Text &file, const Json &rules);
	void CheckChoices(const Text &file, const Json &rules);
	void CheckJackpots(const Text &file, const Json &rules);
	void CheckBets(const Text &file, const Json &rules);
	void CheckReels(const Text &file, const Json &rules);
	void CheckSymbols(const Text &file, const Json &rules, const Text &letters);
	void CheckPayback(const Text &file, const Text &machine);
	// Each symbol on the reels needs a picture.
	void CheckView(const Text &file, const Json &rules, const Text &bundleName);
	// Each change from game to game needs a window.
	void CheckWindows(const Text &bundle, const Text &name, Node &root, const Json &rules);
	void CheckFishTypes();
	// Returns the kinds of fish that swim on any track.
	std::set<Text> CheckTracks();
	void CheckFishKind(const Text &kind);

	ReferenceChecker &references;
};
}
