/*
 * Reads the wish pool's messages and brings their different reward formats into Rewards. The
 * exchange and the lottery send named rewards, which are turned into ids here; the weekly reward
 * comes in the usual form and is only adjusted.
 */
#include "WishPoolMessages.h"

#include "client/core/ItemId.h"

namespace Rivu {
void WishPoolBaseInfo::Read(const Json &in)
{
	Json info = RequiredMember(in, "info");
	// The weekly data is nested inside "info", so both objects must exist before any field is
	// read.
	Json week = RequiredMember(info, "week_reward_info");

	ReadMember(info, "wishing_coin_count", wishCoinCount);
	ReadMember(info, "lottery_energy", lotteryEnergy);
	ReadMember(info, "specify_card_id", specifyCardId);
	ReadMember(info, "specify_card_owned", specifyCardOwned);
	ReadMember(info, "specify_card_counter", specifyCardCounter);

	ReadMember(week, "week_end_interval", weekEndInterval);
	ReadMember(week, "week_lottery_count", weekLotteryCount);
	ReadRequiredMember(week, "week_lottery_reward_states", weekLotteryRewardStates);
}

// Only "user:wishing_coin" is compared; any other name counts as CRYSTAL_RAW. Three wishing coins
// become the id WISHING_COIN with a count of 3, marked WHEN_SHOWN.
void WishPoolHuanquCoin::Read(const Json &in)
{
	for(const Json &item : RequiredMember(in, "res").Items()) {
		MsgGrowUpRewardItemData reward;
		ReadValue(item, reward);
		// The pool takes two kinds of coins.
		const int id = reward.name == "user:wishing_coin" ? ItemId::WISHING_COIN : ItemId::CRYSTAL_RAW;
		huanquRewards.Add({id, reward.count, WalletChange::WHEN_SHOWN});
	}
}

void WishPoolLottery::Read(const Json &in)
{
	ReadRequiredMember(in, "reward_index_list", lotteryIndexs);
	// Read as named rewards first, since ToItem makes the gift item from each.
	std::vector<MsgGrowUpRewardItemData> rewards;
	ReadRequiredMember(in, "rewards", rewards);
	for(const MsgGrowUpRewardItemData &reward : rewards)
		giftItems.Add(reward.ToItem());
}

void WishPoolWeekReward::Read(const Json &in)
{
	ReadMember(in, "reward_id", rewardId);
	// Taken by value, because the count may be changed before the reward is added. An item sent
	// with a count of 5 is stored with 1; a reward that is no item keeps its count.
	for(MsgGiftItem reward : ReadRewards(RequiredMember(in, "rewards"))) {
		if(ItemId::IsItem(reward._id)) {
			// Items always come as a single piece.
			reward._count = 1;
		}
		rewards.Add(reward);
	}
}
}
