#pragma once

#include "client/core/PerPlayer.h"
#include "client/core/TimeLeft.h"
#include "client/luck/FreeCoinBonus.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace NS_SLOTS {
// How often the player has collected coins for a bonus, and how often it takes.
struct CoinCollections {
	int count = 0, needed = 0;

	bool AreEnough() const { return needed && count >= needed; }
	int Missing() const { return std::max(needed - count, 0); }
};

// What the player can take, or has to wait for.
struct OfferedFreeCoins {
	// Until the next coins.
	TimeLeft timeLeft;
	// The amount of the next coins.
	int64_t coins = 0;
	CoinCollections forDice, forWheel;

	bool AreReady() const { return !timeLeft && coins; }
};

// Free coins in the slots hall: some every hour, more by dice, and most by a wheel.
struct SlotsFreeCoinModel : SlotsDataParser {
	// Raises "slots_free_coin_info".
	static void ParseSlotsFreeCoinInfo(const Json &res);
	// Books the coins, and raises "slots_free_coin_reward".
	static void ParseSlotsFreeCoinRewards(const Json &result);

	static inline PerPlayer<OfferedFreeCoins, SlotsFreeCoinModel> offered;
	// The reward that was claimed last: the coins, the dice's or the wheel's.
	static inline PerPlayer<FreeCoinBonus, SlotsFreeCoinModel> bonus;
};
}
