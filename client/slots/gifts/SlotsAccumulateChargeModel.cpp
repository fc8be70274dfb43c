#include "SlotsAccumulateChargeModel.h"

#include "client/core/EventCenter.h"
#include "client/core/WrappedValue.h"
#include "client/messages/paid/PaidRewards.h"
#include "engine/reflect/Reflect.h"

using namespace std;
using namespace Rivu;

void AccumulateChargeRewardItem::Read(const Json &in)
{
	READ(in, id, target, state);
	ReadMember(in, "items", rewards);
}

void SlotsAccumulateChargeModel::ParseAccumulateChargeInfo(const Json &info)
{
	int64_t start_time, end_time, now_time;
	int32_t limit_id, charge_sum;
	vector<AccumulateChargeRewardItem> rewards;
	READ_REQUIRED(info, start_time, end_time, now_time, limit_id, charge_sum, rewards);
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
	EventCenter::Trigger("evt_slots_accumulate_charge_reward", {Wrap(ReadAndBookRewards(JArrayObj(result, "rewards")))});
}

REFLECT(SlotsAccumulateChargeModel, Shared)
{
	STATICS_OF(state, activityStartTime, activityEndTime, activityNowTime, lidmitID, chargeSum);
	// For the checks in sandbox/messages.
	AddStatic("TierCount", +[] { return SlotsAccumulateChargeModel::state().rewards_info.size(); });
}
