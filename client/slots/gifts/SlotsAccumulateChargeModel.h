#pragma once

#include "client/core/PerPlayer.h"
#include "client/slots/messages/SlotsDataParser.h"

// A tier of the top-up rewards: a sum of purchases, and what it brings.
struct AccumulateChargeRewardItem {
	struct Item {
		int64_t count = 0;
		Text name, icon;
		void Read(const Json &in) { READ(in, count, name, icon); }
	};

	enum State : int32_t { TOO_LITTLE, READY, TAKEN };

	int32_t id = 0, target = 0;
	State state = TOO_LITTLE;
	std::vector<Item> rewards;
	void Read(const Json &in);
};

// The top-up rewards as the server last sent them.
struct AccumulateChargeState {
	// In seconds of the server's clock.
	int64_t activityStartTime = 0, activityEndTime = 0, activityNowTime = 0;
	// The number of visible tiers until the last one is reached.
	int32_t lidmitID = 0;
	// The sum of the player's purchases.
	int32_t chargeSum = 0;
	std::vector<AccumulateChargeRewardItem> rewards_info;
};

// Gifts for the sum of all purchases within some days.
struct SlotsAccumulateChargeModel : NS_SLOTS::SlotsDataParser {
	// Raises "evt_slots_accumulate_charge_info".
	static void ParseAccumulateChargeInfo(const Json &info);
	// Books the rewards, and raises "evt_slots_accumulate_charge_reward" with them.
	static void ParseAccumulateChargeReward(const Json &result);

	static inline Rivu::PerPlayer<AccumulateChargeState, SlotsAccumulateChargeModel> state;
};
