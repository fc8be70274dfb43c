/*
 * Keeps the state of the gifts for purchases and handles the answers to claims. An info answer
 * replaces the whole state and then triggers its event. A successful claim books the rewards,
 * announces them and requests the info anew, so the state of the tiers always comes from the
 * server and is not changed here.
 */
#include "SlotsAccumulateChargeModel.h"

#include "client/core/EventCenter.h"
#include "client/core/WrappedValue.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/rewards/Gifts.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "engine/reflect/Reflect.h"

using namespace std;
using namespace Rivu;
using NS_SLOTS::SlotsMsgFactory;

void AccumulateChargeRewardItem::Read(const Json &in)
{
	READ(in, id, target, state);
	// The message calls this list "items" while the member is called rewards, so it is read apart
	// from the members above, whose names serve as keys.
	ReadMember(in, "items", rewards);
}

void SlotsAccumulateChargeModel::ParseAccumulateChargeInfo(const Json &info)
{
	int64_t start_time, end_time, now_time;
	int32_t limit_id, charge_sum;
	vector<AccumulateChargeRewardItem> rewards;
	// Everything is read into locals first, so the state is not touched until the whole message
	// has been read.
	READ_REQUIRED(info, start_time, end_time, now_time, limit_id, charge_sum, rewards);
	// The limit is held between 0 and the number of tiers: with 5 tiers, 8 becomes 5 and -1
	// becomes 0. The initialisers run in order, so the size is taken before the list is moved
	// away.
	state = AccumulateChargeState{
		.activityStartTime = start_time,
		.activityEndTime = end_time,
		.activityNowTime = now_time,
		.lidmitID = clamp(limit_id, 0, int32_t(rewards.size())),
		.chargeSum = charge_sum,
		.rewards_info = std::move(rewards),
	};
	EventCenter::Trigger("evt_slots_accumulate_charge_info");
}

void SlotsAccumulateChargeModel::ParseAccumulateChargeReward(const Json &result)
{
	// A nonzero code books nothing, triggers no event and requests no new info.
	if(Int(result, "code"))
		return;
	EventCenter::Trigger("evt_slots_accumulate_charge_reward", {Wrap(ReadAndBookRewards(JArrayObj(result, "rewards")))});
	SlotsMsgFactory::SlotsAccumulateChargeGetInfo();
}

GIFT("accumulate_charge") { SlotsMsgFactory::SlotsAccumulateChargeGetRewardByALL(); }

HANDLE("s_accumulate_charge_get_info", const Json &msg)
{
	if(const Json *info = NS_SLOTS::SlotsDataParser::ResultInfo(msg))
		SlotsAccumulateChargeModel::ParseAccumulateChargeInfo(*info);
}

namespace {
// A claim for one tier and a claim for all are answered in the same form, so both handlers come
// here. A message without a result is ignored.
void ReadReward(const Json &msg)
{
	if(const Json *result = NS_SLOTS::SlotsDataParser::JsonObj(msg, "result"))
		SlotsAccumulateChargeModel::ParseAccumulateChargeReward(*result);
}
}

HANDLE("s_accumulate_charge_get_rewards_by_id", const Json &msg) { ReadReward(msg); }
HANDLE("s_accumulate_charge_get_rewards_by_all", const Json &msg) { ReadReward(msg); }

REFLECT(SlotsAccumulateChargeModel, Shared)
{
	AddStatic("activityStartTime", &Writable(SlotsAccumulateChargeModel::state).activityStartTime);
	AddStatic("activityEndTime", &Writable(SlotsAccumulateChargeModel::state).activityEndTime);
	AddStatic("activityNowTime", &Writable(SlotsAccumulateChargeModel::state).activityNowTime);
	AddStatic("lidmitID", &Writable(SlotsAccumulateChargeModel::state).lidmitID);
	AddStatic("chargeSum", &Writable(SlotsAccumulateChargeModel::state).chargeSum);
	// For the checks in sandbox/messages.
	AddStatic("TierCount", +[] { return SlotsAccumulateChargeModel::state().rewards_info.size(); });
}
