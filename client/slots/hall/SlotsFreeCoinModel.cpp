/*
 * Turns the server's free coin messages into shared state for the views. Info fills the two
 * collections, the countdown and the amount on offer; a reward fills `bonus` and is booked on the
 * way. Each parser raises its event last, so listeners find the complete new state. The info can
 * also come with the game data at entry.
 */
#include "SlotsFreeCoinModel.h"

#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/ui/questions/MessageBox.h"
#include "engine/reflect/Reflect.h"

namespace NS_SLOTS {
namespace {
	// Gives null for a message without a result or with another player's id, and the handlers then
	// drop it.
	const Json *OwnResult(const Json &msg)
	{
		const Json *result = SlotsDataParser::JsonObj(msg, "result");
		return result && SlotsDataParser::Long(*result, "userId") == Me::userId ? result : nullptr;
	}
}

void SlotsFreeCoinModel::ParseSlotsFreeCoinInfo(const Json &res)
{
	auto readCollections = [&res](const char *name, CoinCollections &collections) {
		// A collection that is missing from the message keeps its former count.
		if(const Json *read = JsonObj(res, name))
			collections = {.count = Int(*read, "current"), .needed = Int(*read, "total")};
	};
	readCollections("dice", forDice);
	readCollections("wheel", forWheel);

	freeCoinCounter = TimeLeft(Int(res, "left_seconds"));
	// In the info this key is the amount on offer; in a reward it is one part of the bonus.
	freeCoinGain = Long(res, "baseChip");
	EventCenter::Trigger("slots_free_coin_info");
}

void SlotsFreeCoinModel::ParseSlotsFreeCoinRewards(const Json &result)
{
	constexpr int TOO_MANY_COINS = 6;
	const int code = Int(result, "code");
	// This refusal is explained to the player, then ends at the next check like any other code but
	// 0.
	if(code == TOO_MANY_COINS)
		MessageBox::ShowText("string_mianfeijinbitishi");
	if(code)
		return;

	const Json res = GetRequired<Json>(result, "res");
	const Json paid = JArrayObj(res, "rewards");
	// Only the first entry counts, and an empty list gives 0 coins.
	const int64_t coins = paid.Size() ? Long(paid.At(0), "count") : 0;
	// The whole bonus is replaced at once, so no part of an earlier reward remains. Building it
	// also books the coins, so this must run once for each reward.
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

HANDLE("game_slot_get_free_coin_info", const Json &msg)
{
	const Json *result = OwnResult(msg);
	const Json *info = result ? SlotsDataParser::JsonObj(*result, "res") : nullptr;
	if(info)
		SlotsFreeCoinModel::ParseSlotsFreeCoinInfo(*info);
}

HANDLE("game_slot_get_free_coin_rewards", const Json &msg)
{
	if(const Json *result = OwnResult(msg))
		SlotsFreeCoinModel::ParseSlotsFreeCoinRewards(*result);
}

HANDLE("game_data", const MsgGameData &msg)
{
	// Game data of other games, or without an info object, leaves the state alone.
	if(msg.gameId == FISH_GAME && msg.gdata.freeCoinInfo.IsObject())
		SlotsFreeCoinModel::ParseSlotsFreeCoinInfo(msg.gdata.freeCoinInfo);
}

REFLECT(SlotsFreeCoinModel, Shared)
{
	STATICS(freeCoinGain);
	// A function rather than a pointer, as the seconds left have to be worked out at each read.
	AddStatic("freeCoinCounter", +[] { return int64_t(SlotsFreeCoinModel::freeCoinCounter()); });
	AddStatic("diceCounter", &Writable(SlotsFreeCoinModel::forDice).count);
	AddStatic("diceTotal", &Writable(SlotsFreeCoinModel::forDice).needed);
	AddStatic("rouletteCounter", &Writable(SlotsFreeCoinModel::forWheel).count);
	AddStatic("rouletterTotal", &Writable(SlotsFreeCoinModel::forWheel).needed);
	AddStatic("type", &Writable(SlotsFreeCoinModel::bonus).type);
	AddStatic("gain", &Writable(SlotsFreeCoinModel::bonus).total);
	AddStatic("baseChip", &Writable(SlotsFreeCoinModel::bonus).baseChip);
	AddStatic("vipReward", &Writable(SlotsFreeCoinModel::bonus).vipReward);
	AddStatic("vipLevel", &Writable(SlotsFreeCoinModel::bonus).vipLevel);
	AddStatic("factor", &Writable(SlotsFreeCoinModel::bonus).factor);
}
}
