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
	void CheckRaces();
	void CheckTimetable();

private:
	// When the timetable opens a feature.
	struct FeatureTimes {
		// The player's first day with it.
		int64_t firstDay;
		// In days. An interval of 0 stands for a feature that comes once.
		int64_t length, interval;
		// The weakest cannon that opens it; 0 for any.
		int64_t cannon;
	};

	// Reports at the place that is being checked what is not good, and returns whether it is.
	using Expectation = std::function<bool(bool isGood, const Text &what)>;
	static void CheckTimes(const Text &name, const FeatureTimes &times, const Expectation &expect);
	// Features that open by themselves need a day of their own: two of them on one day are too much.
	static void CheckOpeningDays(const Text &name, const FeatureTimes &times, std::map<int64_t, Text> &openingDays,
		const Expectation &expect);
	// Finds names in the sandbox's code and data that the timetable lacks.
	void CheckAskedFeatures(const std::set<Text> &listed);
	// Checks a machine's rules in sandbox/slots/machines.
	void CheckRules(const Text &name, const Text &idInHall);
	// Checks a machine in the hall's list.
	void CheckHallEntry(const Json &machine);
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
	void CheckTours(const Text &file, const Json &rules);
	void CheckLines(const Text &file, const Json &rules);
	// Whether there is a cell for each reel.
	void CheckLength(const Text &file, const Json &rules, const Text &cells);
	void CheckSymbols(const Text &file, const Json &rules, const Text &letters);
	void CheckPayback(const Text &file, const Text &machine);
	// Each symbol on the reels needs a picture.
	void CheckView(const Text &file, const Json &rules, const Text &bundleName);
	// Each change from game to game needs a window.
	void CheckWindows(const Text &bundle, const Text &name, Node &root, const Json &rules);
	void CheckRoom(int id);
	void CheckRoomTrack(const Text &track);
	void CheckFishTypes();
	// Returns the kinds of fish that swim on any track.
	std::set<Text> CheckTracks();
	void CheckFishWithoutTrack(const std::set<Text> &swimming);
	void CheckFishKind(const Text &kind);

	ReferenceChecker &references;
};
}
