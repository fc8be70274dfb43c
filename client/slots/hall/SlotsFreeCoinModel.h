#pragma once

#include "FreeCoinBonus.h"
#include "MsgGiftItem.h"
#include "PerPlayer.h"
#include "SlotsDataParser.h"

namespace NS_SLOTS {
// Free coins in the slots hall: some every hour, more by dice, and most by a wheel.
struct SlotsFreeCoinModel : SlotsDataParser {
	// Raises "slots_free_coin_info".
	static void ParseSlotsFreeCoinInfo(const Json &res);
	// Books the coins, and raises "slots_free_coin_reward". Tells the player about a refusal.
	static void ParseSlotsFreeCoinRewards(const Json &result);

	// The wheel and the dice are ready when their counters reach their totals.
	static inline PerPlayer<int32_t> rouletteCounter = 0, rouletterTotal = 0;
	static inline PerPlayer<int32_t> diceCounter = 0, diceTotal = 0;
	// Seconds until the next coins.
	static inline PerPlayer<int32_t> freeCoinCounter = 0;
	static inline PerPlayer<int64_t> freeCoinGain = 0;

	// The kind of the reward that was taken last.
	static inline PerPlayer<FreeCoinBonus::Type> type = FreeCoinBonus::COIN;
	// The coins of that reward.
	static inline PerPlayer<int64_t> gain = 0;
	// The amounts from which `gain` is calculated.
	static inline PerPlayer<int64_t> baseChip = 0, vipReward = 0;
	static inline PerPlayer<int32_t> vipLevel = 0, factor = 0;
	static inline PerPlayer<Rewards> rewards;
	// The bonus of a relic on the reward.
	static inline PerPlayer<std::optional<MsgArtifactAddition>> relic;
};
}
