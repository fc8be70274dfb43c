/*
 * Reads the server's replies about free coins into per-player state. One parser fills what is
 * offered and the countdown, the other books a claimed reward and keeps its parts for display.
 * Both raise their event last, when the state is complete.
 */
#include "SlotsFreeCoinModel.h"

#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/messages/paid/PaidRewards.h"
#include "engine/reflect/Reflect.h"

namespace NS_SLOTS {
void SlotsFreeCoinModel::ParseSlotsFreeCoinInfo(const Json &res)
{
	auto readCollections = [&res](const char *name, CoinCollections &collections) {
		// If the reply lacks one of these objects, the collections known so far stay.
		if(const Json *read = JsonObj(res, name))
			collections = {.count = Int(*read, "current"), .needed = Int(*read, "total")};
	};
	readCollections("dice", offered.forDice);
	readCollections("wheel", offered.forWheel);
	offered.timeLeft = TimeLeft(Int(res, "left_seconds"));
	offered.coins = Long(res, "baseChip");
	EventCenter::Trigger("slots_free_coin_info");
}

void SlotsFreeCoinModel::ParseSlotsFreeCoinRewards(const Json &result)
{
	// The amounts lie in the inner "res", but the type and the relic are read from the outer
	// object.
	const Json res = GetRequired<Json>(result, "res");
	const Json paid = JArrayObj(res, "rewards");
	// Only the first reward counts as the sum; an empty list gives 0.
	const int64_t coins = paid.Size() ? Long(paid.At(0), "count") : 0;
	bonus = FreeCoinBonus{
		.type = FreeCoinBonus::Type(Int(result, "type")),
		.baseChip = Long(res, "baseChip"),
		.vipReward = Long(res, "vipAdd"),
		.total = coins,
		.vipLevel = Int(res, "vip"),
		.factor = Int(res, "factor"),
		.rewards = BookReward(CurrencyId::COINS, coins),
		.relic = MsgArtifactAddition::FromJson(result),
	};
	EventCenter::Trigger("slots_free_coin_reward");
}

REFLECT(SlotsFreeCoinModel, Shared)
{
	STATIC_AS(freeCoinGain, offered, coins);
	AddStaticProperty("freeCoinCounter", [] { return int64_t(SlotsFreeCoinModel::offered().timeLeft); });
	STATIC_AS(diceCounter, offered, forDice.count);
	STATIC_AS(diceTotal, offered, forDice.needed);
	STATIC_AS(rouletteCounter, offered, forWheel.count);
	STATIC_AS(rouletterTotal, offered, forWheel.needed);
	STATICS_OF(bonus, type, baseChip, vipReward, vipLevel, factor);
	STATIC_AS(gain, bonus, total);
}
}
