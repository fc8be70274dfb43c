#pragma once

#include "MsgGiftItem.h"
#include "PerPlayer.h"
#include "SlotsDataParser.h"

namespace NS_SLOTS {
// Free coins in the slots hall: some every hour, more by dice, and most by a wheel.
struct SlotsFreeCoinModel : SlotsDataParser {
	// Raises "slots_free_coin_info".
	static void ParseSlotsFreeCoinInfo(const Json &res);
	// Raises "slots_free_coin_reward".
	static void ParseSlotsFreeCoinRewards(const Json &result);

	// The progress of the wheel and the dice. Each is ready when its counter reaches its total.
	static inline PerPlayer<int32_t> rouletterTotal = 0, rouletteCounter = 0, diceTotal = 0, diceCounter = 0;
	// Seconds until the next coins, and their number.
	static inline PerPlayer<int32_t> freeCoinCounter = 0;
	static inline PerPlayer<int64_t> freeCoinGain = 0;

	// The reward that was taken last; its type is a FreeCoinGain::Type.
	static inline PerPlayer<int32_t> type = 0, vipLevel = 0, factor = 0;
	static inline PerPlayer<int64_t> gain = 0, vipReward = 0, baseChip = 0;
	static inline PerPlayer<Rewards> rewards;
	// What a relic has added to the reward.
	static inline PerPlayer<std::optional<MsgArtifactAddition>> relic;

private:
	static inline PerPlayer<int32_t> code = 0;
};

using FreeCoins = SlotsFreeCoinModel;
}
