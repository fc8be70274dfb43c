// The free coins of the fish game. A `code` other than 0 is a refusal.
#pragma once

#include "client/messages/paid/MsgArtifactAddition.h"
#include "client/net/MsgBase.h"

namespace Rivu {
struct FreeCoinGetInfo {
	int32_t rouletteCounter = 0, diceCounter = 0;
	int32_t secondsToCoins = 0;
	int64_t freeCoinGain = 0;
	void Read(const Json &in);
};
using MsgFreeCoinGetInfo = Result<FreeCoinGetInfo>;

struct FreeCoinReward {
	int32_t code = 0;
	// One of FreeCoinBonus::Type.
	int32_t type = 0;
	int32_t vipLevel = 0, factor = 0;
	int64_t vipReward = 0, baseChip = 0, gain = 0;
	// What a relic adds; its coins are included in the gain.
	std::optional<MsgArtifactAddition> artifactItem;
	void Read(const Json &in);
};
using MsgFreeCoinReward = Result<FreeCoinReward>;
}
