#pragma once

#include "engine/core/Shared.h"

namespace Rivu {
// Requests of the season. The answers go into Competitiondata.
struct Competitioncmd : Shared {
	// Sends nothing in the last seconds of a season, as its end triggers another request.
	static void getBaseInfo();
	static void getRankInfo();
	static void getTaskReward();
	static void getDoneInfo();
	static void getLastDoneInfo();
	// Asks whether a finished season's reward can still be claimed.
	static void getLastRankPop();
	static void getRuleDesc();
	// Requests the reward of the season in `endedSeason`. False while the last request is pending.
	static bool getFinishReward();
};
}
