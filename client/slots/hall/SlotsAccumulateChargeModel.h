#pragma once

#include "PerPlayer.h"
#include "SlotsDataParser.h"

// Gifts for the sum of all purchases within some days.
struct SlotsAccumulateChargeModel : NS_SLOTS::SlotsDataParser {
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

	// Raises "evt_slots_accumulate_charge_info".
	static void ParseAccumulateChargeInfo(const Json &info);
	// Books the rewards, and raises "evt_slots_accumulate_charge_reward" with them.
	static void ParseAccumulateChargeReward(const Json &result);

	// For the checks in sandbox/messages.
	static int32_t TierCount() { return int32_t(rewards_info.size()); }

	static inline Rivu::PerPlayer<int64_t> activityStartTime = 0, activityEndTime = 0, activityNowTime = 0;
	// The number of visible tiers until the last one is reached.
	static inline Rivu::PerPlayer<int32_t> lidmitID = 0;
	// The sum of the player's purchases.
	static inline Rivu::PerPlayer<int32_t> chargeSum = 0;
	static inline Rivu::PerPlayer<std::vector<AccumulateChargeRewardItem>> rewards_info;
};
