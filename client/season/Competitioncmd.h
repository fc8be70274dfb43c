#pragma once

#include "Shared.h"

namespace Rivu {
// Requests of the contest. The answers go into Competitiondata.
struct Competitioncmd : Shared {
	// Not in the last seconds of a season: its end is asked for then.
	static void getBaseInfo();
	static void getRankInfo();
	static void getTaskReward();
	static void getDoneInfo();
	static void getLastDoneInfo();
	// Whether the reward of a season that is over still waits.
	static void getLastRankPop();
	static void getRuleDesc();
	// Of the season whose result was told. False while the last answer is still to come.
	static bool getFinishReward();
};
}
