// The free coins of the fish game. A `code` other than 0 is a refusal.
#pragma once

#include "client/messages/paid/MsgArtifactAddition.h"
#include "client/net/MsgBase.h"

namespace Rivu {
struct FreeCoinGetInfo {
	int rouletteCounter = 0, diceCounter = 0;
	int secondsToCoins = 0;
	int64_t freeCoinGain = 0;
	void Read(const Json &in);
};
using MsgFreeCoinGetInfo = Result<FreeCoinGetInfo>;

struct FreeCoinReward {
	int code = 0;
	// One of FreeCoinBonus::Type.
	int type = 0;
	int vipLevel = 0, factor = 0;
	int64_t vipReward = 0, baseChip = 0, gain = 0;
	// What a relic adds; its coins are included in the gain.
	std::optional<MsgArtifactAddition> artifactItem;
	void Read(const Json &in);
};
using MsgFreeCoinReward = Result<FreeCoinReward>;
}
