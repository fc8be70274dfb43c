#include "SlotsFirstActivateModel.h"

#include "Carried.h"
#include "EventCenter.h"
#include "GameDataMessage.h"
#include "Listen.h"
#include "LobbyPopNotice.h"
#include "MsgGiftItem.h"
#include "NetCenter.h"
#include "OfOnePlayer.h"
#include "Reflect.h"
#include "Res.h"
#include "SlotsMsgFactory.h"

using namespace std;
using namespace Rivu;
using NS_SLOTS::SlotsMsgFactory;

namespace {
	using Week = SlotsFirstActivateModel;
	using Sum = SlotsAccumulateChargeModel;

	const Json *Info(const Json &msg)
	{
		const Json *result = Week::JsonObj(msg, "result");
		return result ? Week::JsonObj(*result, "info") : nullptr;
	}
}

void SlotsFirstActivateModel::FirstChargeRewardItem::Read(const Json &in)
{
	READ(in, index, desc, icon, state);
	ReadMember(in, false, "show_type", showType);
	ReadMember(in, false, "items", item);
}

void SlotsFirstActivateModel::ParseFirstActivateInfo(const Json &info)
{
	auto days = Demand<vector<FirstChargeRewardItem>>(info, "rewards");
	int32_t flag = Demand<int32_t>(info, "charge_flag"), seconds = Demand<int32_t>(info, "ttl");
	first_rewards_info = std::move(days);
	isChargeFlag = flag;
	nextRewardTime = seconds;
	isFirstShow |= !isCurrentWindow;
	isTold = false;
	EventCenter::Trigger("evt_slots_first_activate_info");
}

void SlotsFirstActivateModel::ParseFirstActivateReward(const Json &result)
{
	if(Int(result, "code") || exchange(isTold, true))
		return;
	EventCenter::Trigger("evt_slots_first_activate_reward", {Carry(PaidRewards(JArrayObj(result, "rewards")))});
	SlotsMsgFactory::SlotsFirstActivateGetInfo();
}

void SlotsAccumulateChargeModel::AccumulateChargeRewardItem::Read(const Json &in)
{
	READ(in, id, target, state);
	ReadMember(in, false, "items", rewards);
}

void SlotsAccumulateChargeModel::ParseAccumulateChargeInfo(const Json &info)
{
	int64_t start_time, end_time, now_time;
	int32_t limit_id, charge_sum;
	vector<AccumulateChargeRewardItem> rewards;
	DEMAND(info, start_time, end_time, now_time, limit_id, charge_sum, rewards);
	activityStartTime = start_time;
	activityEndTime = end_time;
	activityNowTime = now_time;
	lidmitID = clamp(limit_id, 0, int32_t(rewards.size()));
	chargeSum = charge_sum;
	rewards_info = std::move(rewards);
	isTold = false;
	EventCenter::Trigger("evt_slots_accumulate_charge_info");
}

void SlotsAccumulateChargeModel::ParseAccumulateChargeReward(const Json &result)
{
	if(Int(result, "code") || exchange(isTold, true))
		return;
	EventCenter::Trigger("evt_slots_accumulate_charge_reward", {Carry(PaidRewards(JArrayObj(result, "rewards")))});
	SlotsMsgFactory::SlotsAccumulateChargeGetInfo();
}

HANDLE("slots_seven_days_gift_get_info", const Json &msg)
{
	if(const Json *info = Info(msg))
		Week::ParseFirstActivateInfo(*info);
}

HANDLE("slots_seven_days_gift_get_rewards", const Json &msg)
{
	if(const Json *result = Week::JsonObj(msg, "result"))
		Week::ParseFirstActivateReward(*result);
}

HANDLE("s_accumulate_charge_get_info", const Json &msg)
{
	if(const Json *info = Info(msg))
		Sum::ParseAccumulateChargeInfo(*info);
}

static void TakeSum(const Json &msg)
{
	if(const Json *result = Sum::JsonObj(msg, "result"))
		Sum::ParseAccumulateChargeReward(*result);
}
HANDLE("s_accumulate_charge_get_rewards_by_id", const Json &msg) { TakeSum(msg); }
HANDLE("s_accumulate_charge_get_rewards_by_all", const Json &msg) { TakeSum(msg); }

HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gdata.isShowFirstActivate)
		Week::isShowFirstActivate = *msg.gdata.isShowFirstActivate == 1;
}

LISTEN("evt_lobby_arrival", Args)
{
	if(LobbyPopNotice::HasPlayed() && exchange(Week::isShowFirstActivate, false) && Res::CheckGroups(nullptr, {"activity"}) < 1)
		LobbyPopNotice::Show(LobbyPopNotice::FIRST_ACTIVATE, "slots_first_activate", "FirstActivatePanel");
}

OF_ONE_PLAYER(Week::isTold, Sum::isTold, Week::isFirstShow, Week::isShowFirstActivate, Week::isChargeFlag, Week::nextRewardTime, Week::first_rewards_info, Sum::lidmitID, Sum::chargeSum, Sum::rewards_info)
REFLECT(SlotsFirstActivateModel, Shared) { STATICS(isCurrentWindow, isFirstShow, isShowFirstActivate, isChargeFlag, nextRewardTime, Days); }
REFLECT(SlotsAccumulateChargeModel, Shared) { STATICS(activityStartTime, activityEndTime, activityNowTime, lidmitID, chargeSum, Tiers); }
