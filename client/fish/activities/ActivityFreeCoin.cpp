#include "ActivityFreeCoin.h"

#include "ActivitySender.h"
#include "client/core/AtStart.h"
#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/luck/FreeCoinBonus.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/rewards/Gifts.h"
#include "client/ui/questions/MessageBox.h"
#include "engine/reflect/Reflect.h"

namespace Rivu {
namespace {
	constexpr const char *DOT = "free_coin_lottery";

	// "Collect all" takes the coins alone: the player plays the die and the wheel by hand.
	void ClaimCoins() { Gifts::ClaimAfter(DOT, &NetSender::FreeCoinInfo); }
}

AT_START { Gifts::Register(DOT, &ClaimCoins, &ActivityFreeCoin::AreCoinsDue); }

void ActivityFreeCoin::Apply(const FreeCoinGetInfo &msg)
{
	coinSeconds = TimeLeft(msg.freeCoinCounter);
	rouletteCounter = msg.rouletteCounter;
	diceCounter = msg.diceCounter;
	coinGain = msg.freeCoinGain;
}

void ActivityFreeCoin::Apply(const FreeCoinReward &msg)
{
	bonus = FreeCoinBonus{
		.type = FreeCoinBonus::Type(msg.type),
		.baseChip = msg.baseChip,
		.vipReward = msg.vipReward,
		.total = msg.gain,
		.vipLevel = msg.vipLevel,
		.factor = msg.factor,
		.rewards = {},
		.relic = msg.artifactItem,
	};
	gain = msg.gain - msg.artifactChip;
	artifactChip = msg.artifactChip;
	SetReward();
}

void ActivityFreeCoin::SetReward() { bonus.rewards = BookReward(CurrencyId::COINS, bonus.total); }

HANDLE("game_get_free_coin_info", const MsgFreeCoinGetInfo &msg)
{
	ActivityFreeCoin::Apply(msg);
	EventCenter::Trigger("free_coin_info");
	if(Gifts::TakeClaim(DOT) && ActivityFreeCoin::AreCoinsDue())
		NetSender::FreeCoinGet(FreeCoinBonus::COIN);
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
	AddStatic("coinSeconds", &ActivityFreeCoin::SecondsToCoins);
	STATICS(coinGain, rouletteCounter, diceCounter, gain, artifactChip);
	AddStatic("type", &Writable(ActivityFreeCoin::bonus).type);
	AddStatic("baseChip", &Writable(ActivityFreeCoin::bonus).baseChip);
	AddStatic("vipReward", &Writable(ActivityFreeCoin::bonus).vipReward);
	AddStatic("vipLevel", &Writable(ActivityFreeCoin::bonus).vipLevel);
	AddStatic("factor", &Writable(ActivityFreeCoin::bonus).factor);
}
}
