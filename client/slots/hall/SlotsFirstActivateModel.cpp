/*
 * Keeps the state of the daily gifts as the server sends it, in statics that the windows read.
 * Messages come in through the handlers at the end, are parsed into those statics, and are then
 * announced by events. A collected gift leads to a new request for the info, so the server stays
 * the source of the day states and the waiting time.
 */
#include "SlotsFirstActivateModel.h"

#include "client/core/EventCenter.h"
#include "client/core/WrappedValue.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/rewards/Gifts.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "engine/reflect/Reflect.h"
#include "engine/system/Settings.h"

using namespace std;
using namespace Rivu;
using NS_SLOTS::SlotsMsgFactory;

namespace {
constexpr const char *OFFERED_KEY = "FirstActivate";
}

void SlotsFirstActivateModel::FirstChargeRewardItem::Read(const Json &in)
{
	READ(in, index, desc, icon, state);
	ReadMember(in, "show_type", showType);
	ReadMember(in, "items", item);
}

void SlotsFirstActivateModel::Apply(const GameData &msg)
{
	// Without the field in the message, the former value stays.
	if(msg.gdata.isShowFirstActivate)
		isShowFirstActivate = *msg.gdata.isShowFirstActivate == 1;
}

void SlotsFirstActivateModel::ParseFirstActivateInfo(const Json &info)
{
	// All three values are read before the first is stored, so a read that throws leaves no
	// mixture of old and new state.
	auto days = GetRequired<vector<FirstChargeRewardItem>>(info, "rewards");
	const int32_t chargeFlag = GetRequired<int32_t>(info, "charge_flag");
	const int32_t seconds = GetRequired<int32_t>(info, "ttl");
	first_rewards_info = std::move(days);
	isChargeFlag = chargeFlag;
	nextRewardTime = TimeLeft(seconds);
	// An offer once due stays due until TakeOffer, even if later info arrives while the page is
	// open.
	isFirstShow |= !isCurrentWindow && !Settings::GetInt(OFFERED_KEY);
	EventCenter::Trigger("evt_slots_first_activate_info");
}

void SlotsFirstActivateModel::ParseFirstActivateReward(const Json &result)
{
	// Any code but 0 ends here: nothing is booked and no event is raised.
	if(Int(result, "code"))
		return;
	EventCenter::Trigger("evt_slots_first_activate_reward", {Wrap(ReadAndBookRewards(JArrayObj(result, "rewards")))});
	SlotsMsgFactory::SlotsFirstActivateGetInfo();
}

bool SlotsFirstActivateModel::TakeOffer()
{
	if(!isFirstShow)
		return false;
	isFirstShow = false;
	// ParseFirstActivateInfo reads this key, so the offer does not become due again after a
	// restart.
	Settings::SetInt(OFFERED_KEY, 1);
	return true;
}

GIFT("slots_sdg") { SlotsMsgFactory::SlotsFirstActivateGetReward(); }

HANDLE("slots_seven_days_gift_get_info", const Json &msg)
{
	if(const Json *info = NS_SLOTS::SlotsDataParser::ResultInfo(msg))
		SlotsFirstActivateModel::ParseFirstActivateInfo(*info);
}

HANDLE("slots_seven_days_gift_get_rewards", const Json &msg)
{
	if(const Json *result = NS_SLOTS::SlotsDataParser::JsonObj(msg, "result"))
		SlotsFirstActivateModel::ParseFirstActivateReward(*result);
}

HANDLE("game_data", const MsgGameData &msg) { SlotsFirstActivateModel::Apply(msg); }

REFLECT(SlotsFirstActivateModel, Shared)
{
	STATICS(isCurrentWindow, isFirstShow, isShowFirstActivate, isChargeFlag);
	// For the checks in sandbox/messages.
	AddStatic("SecondsLeft", +[] { return int64_t(SlotsFirstActivateModel::nextRewardTime()); });
	AddStatic("DayCount", +[] { return SlotsFirstActivateModel::first_rewards_info().size(); });
}
