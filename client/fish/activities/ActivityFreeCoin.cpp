#include "ActivityFreeCoin.h"

#include "ActivitySender.h"
#include "AtStart.h"
#include "EventCenter.h"
#include "FreeCoinBonus.h"
#include "Gifts.h"
#include "ItemId.h"
#include "MessageBox.h"
#include "NetCenter.h"
#include "Reflect.h"

namespace Rivu {
namespace {
	// "Collect all" takes the coins alone: the player plays the die and the wheel by hand.
	PerPlayer<bool> isClaimingCoins = false;

	void ClaimCoins()
	{
		isClaimingCoins = true;
		NetSender::FreeCoinInfo();
	}
}

AT_START { Gifts::Register("free_coin_lottery", &ClaimCoins, &ActivityFreeCoin::AreCoinsDue); }

void ActivityFreeCoin::Apply(const FreeCoinGetInfo &msg)
{
	coinSeconds = msg.freeCoinCounter;
	rouletteCounter = msg.rouletteCounter;
	diceCounter = msg.diceCounter;
	coinGain = msg.freeCoinGain;
}

void ActivityFreeCoin::Apply(const FreeCoinReward &msg)
{
	type = FreeCoinBonus::Type(msg.type);
	gain = msg.gain - msg.artifactChip;
	vipLevel = msg.vipLevel;
	vipReward = msg.vipReward;
	baseChip = msg.baseChip;
	factor = msg.factor;
	msgArtifactAddition = msg.artifactItem;
	artifactChip = msg.artifactChip;
	SetReward();
}

void ActivityFreeCoin::SetReward() { rewards = BookItem(Money::COINS, gain + artifactChip); }

HANDLE("game_get_free_coin_info", const MsgFreeCoinGetInfo &msg)
{
	ActivityFreeCoin::Apply(msg);
	EventCenter::Trigger("free_coin_info");
	if(isClaimingCoins && ActivityFreeCoin::AreCoinsDue())
		NetSender::FreeCoinGet(FreeCoinBonus::COIN);
	isClaimingCoins = false;
}

HANDLE("game_get_free_coin_rewards", const MsgFreeCoinReward &msg)
{
	constexpr int ALL_TAKEN = 6;
	if(msg.code == ALL_TAKEN)
		MessageBox::ShowText("string_mianfeijinbitishi");
	if(msg.code)
		return NetSender::FreeCoinInfo();
	ActivityFreeCoin::Apply(msg);
	EventCenter::Trigger("free_coin_reward");
}

REFLECT(ActivityFreeCoin, Shared)
{
	STATICS(coinSeconds, rouletteCounter, diceCounter, coinGain, type, gain, vipReward, vipLevel, baseChip, factor, artifactChip);
}
}
