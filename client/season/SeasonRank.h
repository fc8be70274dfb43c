#pragma once

#include "SeasonReward.h"
#include "engine/core/JsonFields.h"

namespace Rivu {
// A player in a season's ranking.
struct SeasonRank {
	void Read(const Json &in) { READ(in, rank, name, propCnt, rewards); }

	int rank = 0;
	Text name;
	// How many of the season's items the player has collected.
	int64_t propCnt = 0;
	SeasonRewards rewards;
};
}
