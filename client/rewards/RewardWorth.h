#pragma once

#include "client/messages/paid/MsgGiftItem.h"

namespace Rivu {
// How a reward is celebrated, by its worth.
enum class CelebrationLevel {
	// A calm light.
	CALM,
	// Rays.
	BRIGHT,
	// Coins, gifts and fireworks as well.
	GREAT
};

// How much a reward means to the player.
struct RewardWorth {
	// Whether the coins are a grand prize: very many, or fewer that are still much beside the player's own.
	static bool AreManyCoins(int64_t count);
	// Whether there are many coins, a cannon skin or a relic.
	static bool HasGrandReward(const Rewards &rewards);
	// Whether there is a rare item, or coins that have raised the player's balance by half.
	static bool HasTreasure(const Rewards &rewards);
	// Whether the item is one that the player owns once and keeps for ever.
	static bool IsKeepsake(int itemId);
	static CelebrationLevel CelebrationLevelOf(const Rewards &rewards, const Text &cause);
};
}
