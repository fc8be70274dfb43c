#pragma once

#include "client/core/Moment.h"
#include "client/core/PerPlayer.h"
#include "client/core/RewardState.h"
#include "client/slots/messages/SlotsDataParser.h"

// A tier of the top-up rewards: a sum of purchases, and what it brings.
struct AccumulateChargeRewardItem {
	struct Item {
		int64_t count = 0;
		Text name, icon;
		void Read(const Json &in) { READ(in, count, name, icon); }
	};

	using State = Rivu::RewardState;
	using enum Rivu::RewardState;

	int id = 0, target = 0;
	State state = CLOSED;
	std::vector<Item> rewards;
	void Read(const Json &in);
};

// The top-up rewards as the server last sent them.
struct AccumulateChargeState {
	// How many tiers the player sees: the first ones alone until the last of them is reached, then all.
	size_t VisibleTiers() const;

	Rivu::Moment startTime{}, endTime{}, answerTime{};
	// How many tiers are visible at first; 0 for all.
	int firstTiers = 0;
	// The coupons that the player has bought in this time.
	int topUpSum = 0;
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
