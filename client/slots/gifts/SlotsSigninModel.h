#pragma once

#include "client/core/PerPlayer.h"
#include "client/messages/paid/MsgArtifactAddition.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace Rivu {
struct GameData;
}

namespace NS_SLOTS {
// What both throws of a day have in common: the free one, and the one that players buy.
struct SigninInfo {
	int64_t base_chip = 0;
	// The rewards for each three of a kind.
	std::vector<int64_t> leopard_reward;
};

// The free dice, and what raises their reward.
struct SigninFreeInfo : SigninInfo {
	void Read(const Json &info);

	// The day in a row, from 0 on.
	int continuance_idx = 0;
	// The bonus for each day in a row and for each VIP level, as texts.
	std::vector<Text> continuance_addition_ratio, vip_addition_ratio;
};

// The dice that are sold, and their price.
struct SigninPaidInfo : SigninInfo {
	void Read(const Json &info);

	// The player has bought a throw, and not made it yet.
	bool HasThrow() const { return charge_flag > 0; }

	// 1 after the purchase.
	int charge_flag = 0, vip_point = 0;
	float price = 0, price_diamond = 0;
	Text productId;
};

// The reward of a throw.
struct SigninReward {
	void Read(const Json &result);
	// The sum of the numbers on the dice.
	int dice_point() const { return std::accumulate(dice_result.begin(), dice_result.end(), 0); }

	bool is_leopard = false;
	// The coins for the points on the dice.
	int64_t base_dice_chip = 0;
	// The bonus for the days in a row.
	int64_t continuance_chip = 0;
	// The bonus for the VIP level.
	int64_t vip_chip = 0;
	int64_t total_chip = 0;
	// The numbers on the thrown dice, in ascending order.
	std::vector<int> dice_result;
	// The coins as rewards, for the window that shows them.
	Rewards rewards;
	std::optional<MsgArtifactAddition> relic;
};
using SigninRewardFree = SigninReward;
using SigninRewardPaid = SigninReward;

// The daily dice of the slots hall.
struct SlotsSigninModel : SlotsDataParser {
	static void Apply(const GameData &msg);
	// What the free throw and the paid one offer. Raise "evt_signin_get_free_info" and "evt_signin_get_paid_info".
	static void ApplyFreeOffer(const Json &msg);
	static void ApplyPaidOffer(const Json &msg);
	// The free throw is used up: books what it has brought, and raises "evt_signin_get_free_lottery_reward".
	static void EndFreeThrow(const Json &result);
	// Raises the event of the same name for a paid throw.
	static void EndPaidThrow(const Json &result);

	// Whether the dice can be thrown today.
	static inline PerPlayer<bool, SlotsSigninModel> free_flag = false, pay_flag = false;
	static inline PerPlayer<SigninFreeInfo, SlotsSigninModel> freeInfo;
	static inline PerPlayer<SigninPaidInfo, SlotsSigninModel> paidInfo;
	static inline PerPlayer<SigninRewardFree, SlotsSigninModel> freeReward;
	static inline PerPlayer<SigninRewardPaid, SlotsSigninModel> paidReward;
};
}
