/*
 * Turns the answers about the daily dice into per-player state that the windows read, and
 * announces each change by event. An answer is parsed first, stored second and announced last, so
 * a listener that reads the model in its handler finds the new values. The two flags for today
 * come with the hall's data and are cleared here when a throw's result is booked.
 */
#include "SlotsSigninModel.h"

#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/player/Me.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	template <class T> void ApplyOffer(const Json &msg, T &offer, const char *event)
	{
		// Without a result in the message nothing is stored and no event is raised.
		const Json *info = SlotsDataParser::ResultInfo(msg);
		if(!info)
			return;
		// Works on a copy of the old offer, so that a Read that throws leaves the stored one as it
		// was. When "client_show" is absent, Read returns early and the earlier rewards and price
		// stay.
		T newOffer = offer;
		newOffer.Read(*info);
		offer = std::move(newOffer);
		EventCenter::Trigger(event);
	}

	SigninReward BookThrow(const Json &result)
	{
		SigninReward thrown;
		thrown.Read(result);
		// Has to follow Read, which fills in total_chip.
		thrown.rewards = BookReward(CurrencyId::COINS, thrown.total_chip);
		return thrown;
	}
}

void SigninFreeInfo::Read(const Json &info)
{
	READ(info, continuance_idx);
	const Json *shown = SlotsDataParser::JsonObj(info, "client_show");
	if(!shown)
		return;
	READ_REQUIRED(*shown, base_chip, continuance_addition_ratio, vip_addition_ratio);
	ReadRequiredMember(*shown, "leopard_rewards", leopard_reward);
}

void SigninPaidInfo::Read(const Json &info)
{
	READ(info, charge_flag);
	const Json *shown = SlotsDataParser::JsonObj(info, "client_show");
	if(!shown)
		return;
	Json product_info;
	READ_REQUIRED(*shown, base_chip, product_info);
	ReadRequiredMember(*shown, "leopard_rewards", leopard_reward);
	READ(product_info, price, productId, vip_point);
	ReadMember(product_info, "priceDiamond", price_diamond);
}

void SigninReward::Read(const Json &result)
{
	READ(result, is_leopard, continuance_chip, vip_chip, total_chip);
	ReadMember(result, "dice_chip", base_dice_chip);
	ReadRequiredMember(result, "dices", dice_result);
	// Dice of 5, 2 and 5 are kept as 2, 5, 5; dice_point() gives 12 in either order.
	ranges::sort(dice_result);
	relic = MsgArtifactAddition::FromJson(result);
}

void SlotsSigninModel::Apply(const GameData &msg)
{
	if(msg.gameId != HALL_GAME || !msg.gdata.slotsLoginReward)
		return;
	free_flag = Get<bool>(msg.gdata.slotsLoginReward, "free_flag");
	pay_flag = Get<bool>(msg.gdata.slotsLoginReward, "pay_flag");
}

void SlotsSigninModel::ApplyFreeOffer(const Json &msg) { ApplyOffer(msg, freeInfo.Mutable(), "evt_signin_get_free_info"); }
void SlotsSigninModel::ApplyPaidOffer(const Json &msg) { ApplyOffer(msg, paidInfo.Mutable(), "evt_signin_get_paid_info"); }

void SlotsSigninModel::EndFreeThrow(const Json &result)
{
	freeReward = BookThrow(result);
	// Cleared before the event, so that a listener that asks for the flag already sees the throw
	// as used.
	free_flag = false;
	EventCenter::Trigger("evt_signin_get_free_lottery_reward");
}

void SlotsSigninModel::EndPaidThrow(const Json &result)
{
	paidReward = BookThrow(result);
	pay_flag = false;
	EventCenter::Trigger("evt_signin_get_paid_lottery_reward");
}

REFLECT(SlotsSigninModel, Shared)
{
	STATICS(free_flag, pay_flag);
	// For the checks in sandbox/messages.
	AddStatic("FreePoints", +[] { return SlotsSigninModel::freeReward().dice_point(); });
	AddStatic("PaidPoints", +[] { return SlotsSigninModel::paidReward().dice_point(); });
	AddStatic("FreeBase", +[] { return SlotsSigninModel::freeInfo().base_chip; });
	AddStatic("PaidProduct", +[] { return SlotsSigninModel::paidInfo().productId; });
}
}
