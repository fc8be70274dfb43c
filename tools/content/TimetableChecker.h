#pragma once

#include "Mistakes.h"
#include "ProjectNames.h"

namespace Rivu {
// Finds mistakes in sandbox/timetable.txt, and features that it lacks.
class TimetableChecker {
public:
	TimetableChecker(const ProjectNames &names, Mistakes &mistakes) : names(names), mistakes(mistakes) {}
	void Check();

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

	const ProjectNames &names;
	Mistakes &mistakes;
};
}
