/*
 * Keeps the player's free coins as the server last reported them and offers them to scripts. One
 * message replaces the state of the next coins, after which "free_coin_info" is triggered; the
 * other replaces the last reward and books its coins.
 */
#include "ActivityFreeCoin.h"

#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "engine/reflect/Reflect.h"

namespace Rivu {
void ActivityFreeCoin::Apply(const FreeCoinGetInfo &msg)
{
	state = NextFreeCoins{
		.coinSeconds = TimeLeft(msg.secondsToCoins),
		.coinGain = msg.freeCoinGain,
		.rouletteCounter = msg.rouletteCounter,
		.diceCounter = msg.diceCounter,
	};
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
	// Must follow the assignment, since it reads bonus.total and fills the list of rewards left
	// empty there.
	SetReward();
}

void ActivityFreeCoin::SetReward() { bonus.rewards = BookReward(CurrencyId::COINS, bonus.total); }

HANDLE("game_get_free_coin_info", const MsgFreeCoinGetInfo &msg)
{
	ActivityFreeCoin::Apply(msg);
	EventCenter::Trigger("free_coin_info");
}

REFLECT(ActivityFreeCoin, Shared)
{
	// Scripts get 0 both before the first answer and when coins are due; AreCoinsDue tells the two
	// apart.
	AddStaticProperty("coinSeconds", &ActivityFreeCoin::SecondsToCoins);
	STATICS_OF(state, coinGain, rouletteCounter, diceCounter);
	// The relic's share is taken out: with a total of 1200 and an artifactChip of 200, scripts see
	// a gain of 1000, though 1200 are booked.
	AddStaticProperty("gain", [] { return ActivityFreeCoin::bonus().total - ActivityFreeCoin::artifactChip(); });
	AddStaticProperty("artifactChip", &ActivityFreeCoin::artifactChip);
	STATICS_OF(bonus, type, baseChip, vipReward, vipLevel, factor);
}
}
