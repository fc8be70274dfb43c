// The growth fund: gifts for each better cannon. A `code` other than 0 is a refusal.
#pragma once

#include "client/core/RewardState.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// The reward for reaching a level of the cannon.
struct GrowUpItemData {
	using State = RewardState;
	using enum RewardState;
	int weaponId = 0;
	State state = CLOSED;
	// The reward's name, such as "item:13101"; empty for a level without a reward.
	Text item;
	int64_t count = 0;

	void Read(const Json &in)
	{
		ReadMember(in, "wpId", weaponId);
		READ(in, state, item, count);
	}
};

struct GrowUpUpdate {
	int code = 0;
	// Reason of a refusal.
	Text reason;
	// 1 when the player has bought the fund.
	int isUnlock = 0;
	// Rewards for all players.
	std::vector<GrowUpItemData> gunUpReward;
	// Rewards for those who have bought the fund.
	std::vector<GrowUpItemData> growUpFundReward;
	void Read(const Json &in);
};
using MsgGrowUpUpdate = Result<GrowUpUpdate>;

struct GrowUpReward : GrowUpUpdate {
	std::vector<MsgGrowUpRewardItemData> rewardList;
	void Read(const Json &in);
};
using MsgGrowUpReward = Result<GrowUpReward>;
}
