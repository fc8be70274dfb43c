#include "ActivityFreeCoin.h"

#include "ActivitySender.h"
#include "EventCenter.h"
#include "FreeCoinBonus.h"
#include "Gifts.h"
#include "ItemId.h"
#include "MessageBox.h"
#include "NetCenter.h"
#include "ReceivedRewards.h"
#include "Reflect.h"

namespace Rivu {
void ActivityFreeCoin::SetReward() { rewards = RecordRewards({{Money::COINS, gain + artifactChip}}); }

namespace {
	// "Collect all" takes the coins alone: the player plays the die and the wheel by hand.
	PerPlayer<bool> isClaimingCoins = false;

	void ClaimCoins()
	{
		isClaimingCoins = true;
		NetSender::FreeCoinInfo();
	}

	[[maybe_unused]] const bool isCoinGiftKnown = Gifts::Register("free_coin_lottery", &ClaimCoins, &ActivityFreeCoin::AreCoinsDue);
}

HANDLE("game_get_free_coin_info", const MsgFreeCoinGetInfo &msg)
{
	ActivityFreeCoin::coinSeconds = msg.freeCoinCounter;
	ActivityFreeCoin::rouletteCounter = msg.rouletteCounter;
	ActivityFreeCoin::diceCounter = msg.diceCounter;
	ActivityFreeCoin::coinGain = msg.freeCoinGain;
	EventCenter::Trigger("free_coin_info");
	const bool isClaimed = isClaimingCoins;
	isClaimingCoins = false;
	if(isClaimed && ActivityFreeCoin::AreCoinsDue())
		NetSender::FreeCoinGet(FreeCoinGain::COIN);
}

HANDLE("game_get_free_coin_rewards", const MsgFreeCoinReward &msg)
{
	constexpr int ALL_TAKEN = 6;
	if(msg.code == ALL_TAKEN)
		MessageBox::ShowText("string_mianfeijinbitishi");
	if(msg.code)
		return NetSender::FreeCoinInfo();
	ActivityFreeCoin::type = msg.type;
	ActivityFreeCoin::gain = msg.gain - msg.artifactChip;
	ActivityFreeCoin::vipLevel = msg.vipLevel;
	ActivityFreeCoin::vipReward = msg.vipReward;
	ActivityFreeCoin::baseChip = msg.baseChip;
	ActivityFreeCoin::factor = msg.factor;
	ActivityFreeCoin::msgArtifactAddition = msg.artifactItem;
	ActivityFreeCoin::artifactChip = msg.artifactChip;
	ActivityFreeCoin::SetReward();
	EventCenter::Trigger("free_coin_reward");
}

REFLECT(ActivityFreeCoin, Shared)
{
	STATICS(coinSeconds, rouletteCounter, diceCounter, coinGain, type, gain, vipReward, vipLevel, baseChip, factor, artifactChip);
}
}
