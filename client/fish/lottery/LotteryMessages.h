#pragma once

#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// Somebody at the table has drawn a prize. A `reason` other than 0 is a refusal.
struct LotteryTask {
	struct Reward : Shared {
		int level = 0;
		Text prize;
		void Read(const Json &in) { READ(in, level, prize); }
	};

	int gameId = 0, seatId = 0, reason = 0;
	int64_t userId = 0;
	Obj<Reward> reward = New<Reward>();

	void Read(const Json &in)
	{
		READ(in, gameId, userId, seatId, reward);
		ReadReason(in, reason);
	}
};
using MsgLotteryTask = Result<LotteryTask>;
}
