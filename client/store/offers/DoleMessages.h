// The offer of coin packs with a wheel, for players without coins. A `code` other than 0 is a refusal.
#pragma once

#include "client/core/Moment.h"
#include "client/messages/paid/MsgArtifactAddition.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// Two packs of coins, each with a turn at a wheel that multiplies the coins.
struct DoleUpdate {
	struct GiftInfo {
		Text prodId;
		// The price in coupons.
		int price = 0;
		// The most that the wheel multiplies the coins by.
		int maxMultiple = 0;
		int64_t gold = 0;
	};

	int code = 0;
	Moment endTime = Moment::NONE;
	// Above 0 when the server wants the offer to be shown.
	int showType = 0;
	// Whether a pack was bought and its turn at the wheel is due.
	bool needLottery = false;
	// The earlier pack and the current one; both are the same without an earlier one.
	GiftInfo gift1, gift2;
	void Read(const Json &in);
};
using MsgDoleUpdate = Result<DoleUpdate>;

struct DoleLottery {
	// The sectors where the wheel stops; -1 for no second turn.
	std::array<int, 2> index{};
	std::array<float, 2> multiple{};
	int64_t goldTotal = 0;
	std::optional<MsgArtifactAddition> artifactAddition;
	void Read(const Json &in);
};
using MsgDoleLottery = Result<DoleLottery>;
}
