#pragma once

#include "MsgGiftItem.h"
#include "PerPlayer.h"
#include "SlotsDataParser.h"

namespace NS_SLOTS {
// Three dice a day for nothing, and three more for those who have bought the offer.
struct SigninInfo {
	int64_t base_chip = 0;
	// For each three of a kind.
	std::vector<int64_t> leopard_reward;
};

struct SigninFreeInfo : SigninInfo {
	void Read(const Json &info);

	// The day on the track, from 0 on; and what each day and each VIP level adds, as texts.
	int32_t continuance_idx = 0;
	std::vector<Text> continuance_addition_ratio, vip_addition_ratio;
};

struct SigninPaidInfo : SigninInfo {
	void Read(const Json &info);

	// 1 once it is bought.
	int32_t charge_flag = 0, vip_point = 0;
	float price = 0, price_diamond = 0;
	Text productId;
};

struct SigninReward {
	void Read(const Json &result);
	void SetDicePoint() { dice_point = std::accumulate(dice_result.begin(), dice_result.end(), 0); }

	bool is_leopard = false;
	// For the points, for the days in a row, for the VIP level, and all in all.
	int64_t base_dice_chip = 0, continuance_chip = 0, vip_chip = 0, total_chip = 0;
	// The smallest first.
	std::vector<int32_t> dice_result;
	int32_t dice_point = 0;
	// The same for the window that shows it.
	Rewards rewards;
	std::optional<MsgArtifactAddition> relic;
};
using SigninRewardFree = SigninReward;
using SigninRewardPaid = SigninReward;

struct SlotsSigninModel : SlotsDataParser {
	// Whether the dice can be thrown today.
	static inline PerPlayer<bool> free_flag = false, pay_flag = false;
	static inline PerPlayer<SigninFreeInfo> freeInfo;
	static inline PerPlayer<SigninPaidInfo> paidInfo;
	static inline PerPlayer<SigninRewardFree> freeReward;
	static inline PerPlayer<SigninRewardPaid> paidReward;

	static int32_t FreePoints() { return freeReward.dice_point; }
	static int32_t PaidPoints() { return paidReward.dice_point; }
	static int64_t FreeBase() { return freeInfo.base_chip; }
	static Text PaidProduct() { return paidInfo.productId; }
};
}
