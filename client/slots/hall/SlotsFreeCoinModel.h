#pragma once

#include "MsgGiftItem.h"
#include "PerPlayer.h"
#include "SlotsDataParser.h"

namespace NS_SLOTS {
// Coins for nothing in the slots hall: some every hour, more by dice, and most by a wheel.
struct SlotsFreeCoinModel : SlotsDataParser {
	enum Type { COIN = 1, DICE, WHEEL };

	// Raises "slots_free_coin_info".
	static void ParseSlotsFreeCoinInfo(const Json &res);
	// Raises "slots_free_coin_reward".
	static void ParseSlotsFreeCoinRewards(const Json &result);

	// How far the wheel and the dice are; they are ready when they have come to their totals.
	static inline PerPlayer<int32_t> rouletterTotal = 0, rouletteCounter = 0, diceTotal = 0, diceCounter = 0;
	// Seconds until there are coins again, and how many.
	static inline PerPlayer<int32_t> freeCoinCounter = 0;
	static inline PerPlayer<int64_t> freeCoinGain = 0;

	// What was taken last.
	static inline PerPlayer<int32_t> code = 0, type = 0, vipLevel = 0, factor = 0;
	static inline PerPlayer<int64_t> gain = 0, vipReward = 0, baseChip = 0;
	static inline PerPlayer<Rewards> rewards;
	// What it has added.
	static inline PerPlayer<std::optional<MsgArtifactAddition>> relic;
};
}
