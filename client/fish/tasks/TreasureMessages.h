// The server's messages about the race for a treasure at a table.
#pragma once

#include "client/net/MsgBase.h"
#include "engine/core/Map.h"

namespace Rivu {
// All players at a table race for the same kinds of fish. Passed on unchanged to the view that shows it.
struct MsgTreasureTask : Shared {
	struct Ranks {
		int64_t uid = 0;
		// Number of caught fish by kind.
		Map<Text, int> catchDic;
		void Read(const Json &in);
	};

	enum Action { READY, START, RANK, FINISH };
	Action action = READY;
	int gameId = 0, taskId = 0, timeLong = 0;
	std::map<int, Ranks> ranks;
	Map<Text, int64_t> reward;
	void Read(const Json &in);
};
}
