/*
 * Keeps the state of the daily gifts and decides where their page opens unasked. Apply sets the
 * lobby's flag, while ParseFirstActivateInfo stores the gifts and may set the table's. TakeOffer
 * uses up the latter and records that in the device's settings.
 */
#include "SlotsFirstActivateModel.h"

#include "client/core/EventCenter.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/paid/PaidRewards.h"
#include "engine/reflect/Reflect.h"
#include "engine/system/Settings.h"

using namespace std;
using namespace Rivu;

namespace {
constexpr const char *OFFERED_KEY = "FirstActivate";
}

void SlotsFirstActivateModel::FirstChargeRewardItem::Read(const Json &in)
{
	READ(in, index, desc, icon, state);
	ReadMember(in, "show_type", showType);
	ReadMember(in, "items", item);
}

void SlotsFirstActivateModel::SevenGifts::Read(const Json &info)
{
	ReadRequiredMember(info, "rewards", first_rewards_info);
	ReadRequiredMember(info, "charge_flag", isChargeFlag);
	ReadRequiredMember(info, "ttl", nextRewardTime);
}

void SlotsFirstActivateModel::Apply(const GameData &msg)
{
	// A message without the flag leaves the lobby's offer as it was.
	if(msg.gdata.isShowFirstActivate)
		offer.isDueInLobby = *msg.gdata.isShowFirstActivate == 1;
}

void SlotsFirstActivateModel::ParseFirstActivateInfo(const Json &info)
{
	// Read into a fresh object and moved in whole, so that nothing from the reply before stays
	// behind.
	SevenGifts told;
	told.Read(info);
	gifts = std::move(told);
	// With |= a later reply can't withdraw an offer that still waits for TakeOffer.
	offer.isDueAtTable |= !offer.isPageOpen && !Settings::GetInt(OFFERED_KEY);
	EventCenter::Trigger("evt_slots_first_activate_info");
}

void SlotsFirstActivateModel::ParseFirstActivateReward(const Json &result)
{
	EventCenter::Trigger("evt_slots_first_activate_reward", {Wrap(ReadAndBookRewards(JArrayObj(result, "rewards")))});
}

bool SlotsFirstActivateModel::TakeOffer()
{
	// Reads and clears the flag in one step, so a second call returns false. The setting is
	// written only when an offer is really taken.
	if(!exchange(offer.isDueAtTable, false))
		return false;
	Settings::SetInt(OFFERED_KEY, 1);
	return true;
}

REFLECT(SlotsFirstActivateModel, Shared)
{
	STATIC_AS(isCurrentWindow, offer, isPageOpen);
	STATIC_AS(isFirstShow, offer, isDueAtTable);
	STATIC_AS(isShowFirstActivate, offer, isDueInLobby);
	STATICS_OF(gifts, isChargeFlag);
	// For the checks in sandbox/messages.
	AddStatic("SecondsLeft", +[] { return int64_t(SlotsFirstActivateModel::gifts().nextRewardTime); });
	AddStatic("DayCount", +[] { return SlotsFirstActivateModel::gifts().first_rewards_info.size(); });
}
