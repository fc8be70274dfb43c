#include "SlotsFirstActivateModel.h"

#include "EventCenter.h"
#include "GameDataMessage.h"
#include "Gifts.h"
#include "Listen.h"
#include "LobbyPopNotice.h"
#include "MsgGiftItem.h"
#include "NetCenter.h"
#include "Popup.h"
#include "Reflect.h"
#include "Res.h"
#include "SlotsMsgFactory.h"
#include "WrappedValue.h"

using namespace std;
using namespace Rivu;
using NS_SLOTS::SlotsMsgFactory;

using Week = SlotsFirstActivateModel;

void SlotsFirstActivateModel::FirstChargeRewardItem::Read(const Json &in)
{
	READ(in, index, desc, icon, state);
	ReadMember(in, "show_type", showType);
	ReadMember(in, "items", item);
}

void SlotsFirstActivateModel::ParseFirstActivateInfo(const Json &info)
{
	auto days = GetRequired<vector<FirstChargeRewardItem>>(info, "rewards");
	int32_t flag = GetRequired<int32_t>(info, "charge_flag"), seconds = GetRequired<int32_t>(info, "ttl");
	first_rewards_info = std::move(days);
	isChargeFlag = flag;
	nextRewardTime = TimeLeft(seconds);
	isFirstShow |= !isCurrentWindow;
	EventCenter::Trigger("evt_slots_first_activate_info");
}

void SlotsFirstActivateModel::ParseFirstActivateReward(const Json &result)
{
	if(Int(result, "code"))
		return;
	EventCenter::Trigger("evt_slots_first_activate_reward", {Wrap(PaidRewards(JArrayObj(result, "rewards")))});
	SlotsMsgFactory::SlotsFirstActivateGetInfo();
}

GIFT("slots_sdg") { SlotsMsgFactory::SlotsFirstActivateGetReward(); }

HANDLE("slots_seven_days_gift_get_info", const Json &msg)
{
	if(const Json *info = Week::ResultInfo(msg))
		Week::ParseFirstActivateInfo(*info);
}

HANDLE("slots_seven_days_gift_get_rewards", const Json &msg)
{
	if(const Json *result = Week::JsonObj(msg, "result"))
		Week::ParseFirstActivateReward(*result);
}

HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gdata.isShowFirstActivate)
		Week::isShowFirstActivate = *msg.gdata.isShowFirstActivate == 1;
}

LISTEN("evt_lobby_arrival", Args)
{
	if(LobbyPopNotice::HasPlayed() && Week::isShowFirstActivate && Week::nextRewardTime < 1 && Res::CheckGroups(nullptr, {"activity"}) < 1)
		LobbyPopNotice::AddOnce(LobbyPopNotice::FIRST_ACTIVATE, [] {
			Week::isShowFirstActivate = false;
			Popup::Show("slots_first_activate", "FirstActivatePanel");
		});
}

REFLECT(SlotsFirstActivateModel, Shared) { STATICS(isCurrentWindow, isFirstShow, isShowFirstActivate, isChargeFlag, SecondsLeft, Days); }
