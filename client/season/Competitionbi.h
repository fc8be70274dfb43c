#pragma once

#include "Box.h"

namespace Rivu {
// Analytics of the contest.
struct Competitionbi : Shared {
	static void activeOpenRank();
	// The list has opened by itself.
	static void autoOpenRank(const Text &reason);
	static void activeCloseRank(double seconds);
	static void scrollRankBI();
	// The button that was pressed is only told of the first one in a season.
	static void getTaskRewardBI(const Text &type);
	static void getRankRewardBI(int32_t seasonVersion, int32_t rank);
	static void previewBoxRewardBI();
	static void manualOpenBoxBI(int32_t seasonVersion, int32_t rank);
	static void autoOpenBoxBI(int32_t seasonVersion, int32_t rank);
};
}
