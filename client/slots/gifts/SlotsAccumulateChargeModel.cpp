/*
 * Turns the server's answers about the top-up rewards into the player's state, and tells listeners
 * by events. An info answer replaces the whole state; a reward answer is booked and passed on, but
 * leaves the tiers as they were until the next info.
 */
#include "SlotsAccumulateChargeModel.h"

#include "client/core/EventCenter.h"
#include "client/messages/paid/PaidRewards.h"
#include "engine/reflect/Reflect.h"

using namespace std;
using namespace Rivu;

void AccumulateChargeRewardItem::Read(const Json &in)
{
	READ(in, id, target, state);
	ReadMember(in, "items", rewards);
}

size_t AccumulateChargeState::VisibleTiers() const
{
	// With firstTiers 3 and a third target of 500, a sum of 499 shows 3 tiers and a sum of 500
	// shows all. A limit of 0, or one above the number of tiers, hides nothing; the size check
	// also keeps the index in range.
	const size_t first = size_t(firstTiers);
	const bool isLimited = first && first <= rewards_info.size() && topUpSum < rewards_info[first - 1].target;
	return isLimited ? first : rewards_info.size();
}

void SlotsAccumulateChargeModel::ParseAccumulateChargeInfo(const Json &info)
{
	Moment start_time, end_time, now_time;
	int limit_id, charge_sum;
	vector<AccumulateChargeRewardItem> rewards;
	READ_REQUIRED(info, start_time, end_time, now_time, limit_id, charge_sum, rewards);
	state = AccumulateChargeState{
		.startTime = start_time,
		.endTime = end_time,
		.answerTime = now_time,
		.firstTiers = limit_id,
		.topUpSum = charge_sum,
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
	STATIC_AS(activityStartTime, state, startTime);
	STATIC_AS(activityEndTime, state, endTime);
	STATIC_AS(activityNowTime, state, answerTime);
	STATIC_AS(lidmitID, state, firstTiers);
	STATIC_AS(chargeSum, state, topUpSum);
	// For the checks in sandbox/messages.
	AddStatic("TierCount", +[] { return SlotsAccumulateChargeModel::state().rewards_info.size(); });
}
