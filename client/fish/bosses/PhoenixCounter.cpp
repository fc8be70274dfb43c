#include "PhoenixCounter.h"

#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	// Up to this score, the counter counts in ones.
	constexpr int64_t SINGLE_STEP_SCORE = 200;

	// The higher the score, the faster the counter runs towards it.
	struct Pace {
		// The pace is for scores below this one.
		int64_t maxScore;
		// A single beat counts this many steps.
		int minSteps, maxSteps;
		// How many steps a beat of a quick series counts.
		int seriesSteps;
		// The part of the score that the last blow counts.
		int finalScore;
	};
	constexpr Pace PACES[] = {
		{.maxScore = 200, .minSteps = 1, .maxSteps = 1, .seriesSteps = 1, .finalScore = 30},
		{.maxScore = 300, .minSteps = 1, .maxSteps = 2, .seriesSteps = 1, .finalScore = 60},
		{.maxScore = 400, .minSteps = 2, .maxSteps = 3, .seriesSteps = 2, .finalScore = 60},
		{.maxScore = INT64_MAX, .minSteps = 3, .maxSteps = 4, .seriesSteps = 2, .finalScore = 90},
	};

	const Pace &PaceFor(int64_t score)
	{
		return *ranges::find_if(PACES, [=](const Pace &pace) { return score < pace.maxScore; });
	}
}

PhoenixCounter::PhoenixCounter(int64_t gain, int weaponMultiple)
	: gain(gain), weaponMultiple(weaponMultiple), totalScore(max(gain / weaponMultiple, int64_t(1)))
{
	constexpr int64_t FIRST_PART = 10;
	maxScore = totalScore - GetFinalMultiple();
	curScore = totalScore / FIRST_PART;
}

int64_t PhoenixCounter::StepScore() const { return max(totalScore / SINGLE_STEP_SCORE, int64_t(1)); }

int PhoenixCounter::GetSingleComboMultiple() const
{
	const Pace &pace = PaceFor(totalScore);
	return pace.minSteps == pace.maxSteps ? pace.minSteps : Random::Range(pace.minSteps, pace.maxSteps + 1);
}

int PhoenixCounter::GetComboMultiple() const { return PaceFor(totalScore).seriesSteps; }

int PhoenixCounter::GetFinalMultiple() const { return PaceFor(totalScore).finalScore; }
}
