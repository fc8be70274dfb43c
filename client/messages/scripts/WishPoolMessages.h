// The pool that takes coins and wishes.
#pragma once

#include "ScriptMessage.h"

namespace Rivu {
// Holds the replies of the wish pool: its state, and the rewards for composing, exchanging,
// drawing and the weekly goal. All of them build on ScriptMessage for the common head and end up
// with a Rewards list, except for this one, which has only counters and states. Composing takes
// the server's list as it is, while the other rewards are converted or adjusted in their readers.
struct WishPoolBaseInfo : ScriptMessage {
	int wishCoinCount = 0, lotteryEnergy = 0, specifyCardId = 0;
	int specifyCardCounter = 0, weekLotteryCount = 0;
	bool specifyCardOwned = false;
	int64_t weekEndInterval = 0;
	std::vector<int> weekLotteryRewardStates;
	void Read(const Json &in);
};
using MsgWishPoolBaseInfo = Result<WishPoolBaseInfo>;

struct WishPoolCompose : ScriptMessage {
	Rewards rewards;
	void Read(const Json &in) { rewards = ReadRewards(RequiredMember(in, "res")); }
};
using MsgWishPoolCompose = Result<WishPoolCompose>;

struct WishPoolHuanquCoin : ScriptMessage {
	Rewards huanquRewards;
	void Read(const Json &in);
};
using MsgWishPoolHuanquCoin = Result<WishPoolHuanquCoin>;

struct WishPoolLottery : ScriptMessage {
	// Read from a list of its own, "reward_index_list", apart from the gifts; nothing here checks
	// that the two have the same length.
	std::vector<int> lotteryIndexs;
	Rewards giftItems;
	void Read(const Json &in);
};
using MsgWishPoolLottery = Result<WishPoolLottery>;

struct WishPoolWeekReward : ScriptMessage {
	// Stays 0 when the server leaves out "reward_id".
	int rewardId = 0;
	Rewards rewards;
	void Read(const Json &in);
};
using MsgWishPoolWeekReward = Result<WishPoolWeekReward>;
}
