#include "SlotsFreeCoinModel.h"

#include "EventCenter.h"
#include "GameDataMessage.h"
#include "ItemId.h"
#include "Me.h"
#include "MessageBox.h"
#include "NetCenter.h"
#include "Reflect.h"

namespace NS_SLOTS {
namespace {
	const Json *OwnResult(const Json &msg)
	{
		const Json *result = SlotsDataParser::JsonObj(msg, "result");
		return result && SlotsDataParser::Long(*result, "userId") == Me::userId ? result : nullptr;
	}
}

void SlotsFreeCoinModel::ParseSlotsFreeCoinInfo(const Json &res)
{
	const Json wheel = res.At("wheel");
	if(wheel.IsObject()) {
		rouletteCounter = Int(wheel, "current");
		rouletterTotal = Int(wheel, "total");
	}

	const Json dice = res.At("dice");
	if(dice.IsObject()) {
		diceCounter = Int(dice, "current");
		diceTotal = Int(dice, "total");
	}

	freeCoinCounter = Int(res, "left_seconds");
	freeCoinGain = Long(res, "baseChip");
	EventCenter::Trigger("slots_free_coin_info");
}

void SlotsFreeCoinModel::ParseSlotsFreeCoinRewards(const Json &result)
{
	constexpr int TOO_MANY_COINS = 6;
	const int code = Int(result, "code");
	if(code == TOO_MANY_COINS)
		MessageBox::ShowText("string_mianfeijinbitishi");
	if(code)
		return;

	const Json res = GetRequired<Json>(result, "res");
	const Json paid = JArrayObj(res, "rewards");
	type = FreeCoinBonus::Type(Int(result, "type"));
	vipReward = Long(res, "vipAdd");
	vipLevel = Int(res, "vip");
	baseChip = Long(res, "baseChip");
	factor = Int(res, "factor");
	gain = paid.Size() ? Long(paid.At(0), "count") : 0;
	relic = MsgArtifactAddition::FromJson(result);

	rewards = BookItem(Money::COINS, gain);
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
	if(msg.gameId == FISH_GAME && msg.gdata.freeCoinInfo.IsObject())
		SlotsFreeCoinModel::ParseSlotsFreeCoinInfo(msg.gdata.freeCoinInfo);
}

REFLECT(SlotsFreeCoinModel, Shared)
{
	STATICS(rouletterTotal, rouletteCounter, diceTotal, diceCounter, freeCoinCounter, freeCoinGain, type, gain, vipReward, vipLevel,
		baseChip, factor);
}
}
