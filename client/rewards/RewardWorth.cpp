/*
 * Judges rewards by their items and by the player's balance, and derives the level of celebration
 * from that and from the cause.
 */
#include "RewardWorth.h"

#include "RewardCause.h"
#include "client/core/ItemId.h"
#include "client/player/Me.h"
#include "client/tables/Items.h"
#include "client/tables/Weapons.h"

namespace Rivu {
namespace {
	bool IsTreasure(const MsgGiftItem &item)
	{
		// With a balance of 900, 300 coins are enough: if they are booked already, it has risen
		// from 600.
		if(item._id == CurrencyId::COINS)
			return item._count >= Me::gold() / 3;
		return ItemId::IsWing(item._id) || Config::CheckPaotai(item._id) || Config::IsRare(item._id);
	}

	bool IsGrandReward(const MsgGiftItem &item)
	{
		if(item._id == CurrencyId::COINS)
			return RewardWorth::AreManyCoins(item._count);
		return ItemId::IsRelic(item._id) || Config::CheckPaotai(item._id);
	}
}

bool RewardWorth::AreManyCoins(int64_t count)
{
	constexpr int64_t MANY_COINS = 250'000, MILLION = 1'000'000;
	// 250,000 coins count up to a balance of about 2.5 million; at 3 million it takes 300,000.
	// From a million on, the balance no longer matters.
	return count >= MILLION || (count >= MANY_COINS && count >= Me::gold() / 10);
}

bool RewardWorth::HasGrandReward(const Rewards &rewards) { return rewards.HasAny(&IsGrandReward); }
bool RewardWorth::HasTreasure(const Rewards &rewards) { return rewards.HasAny(&IsTreasure); }
bool RewardWorth::IsKeepsake(int itemId) { return ItemId::IsRelic(itemId) || ItemId::IsWing(itemId) || Config::CheckPaotai(itemId); }

// Purchases, and prizes of the Sea Beast, whom the whole table hunts, are great however small they are.
CelebrationLevel RewardWorth::CelebrationLevelOf(const Rewards &rewards, const Text &cause)
{
	// Tested before treasures, since a cannon skin belongs to both groups and deserves the higher
	// level.
	if(HasGrandReward(rewards) || RewardCause::FeatureOf(cause) != RewardCause::OTHER)
		return CelebrationLevel::GREAT;
	return HasTreasure(rewards) ? CelebrationLevel::BRIGHT : CelebrationLevel::CALM;
}
}
