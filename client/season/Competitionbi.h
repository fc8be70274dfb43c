#pragma once

#include "engine/core/Variant.h"

namespace Rivu {
struct SeasonResult;

// Analytics of the season.
struct Competitionbi : Shared {
	static void activeOpenRank();
	// The ranking has opened without a tap.
	static void autoOpenRank(const Text &reason);
	static void activeCloseRank(double seconds);
	static void scrollRankBI();
	// The button's name is reported only for the first reward of a season.
	static void getTaskRewardBI(const Text &type);
	static void getRankRewardBI(const SeasonResult &season);
	static void previewBoxRewardBI();
	static void manualOpenBoxBI(const SeasonResult &season);
	static void autoOpenBoxBI(const SeasonResult &season);
};
}
