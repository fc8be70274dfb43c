// Activities of limited time in the fish lobby: their list, daily tasks, free coins, the cannon fund, the magic box. A `code` other than 0
// is a refusal.
#pragma once

#include "MsgGiftItem.h"
#include "client/core/TimeLeft.h"
#include "client/net/MsgBase.h"

namespace Rivu {
struct ActivityItemData {
	// Data for the activity's own page.
	Json info;
	Text Id, name, icon;
	int32_t isNew = 0, isOpen = 0;
	void Read(const Json &in);
};

struct ActivityUpdate {
	std::vector<ActivityItemData> info;
	void Read(const Json &in);
};
using MsgActivityUpdate = Result<ActivityUpdate>;

struct ActivityReward {
	int32_t code = 0;
	Text activityId;
	// Only the gift for a top-up names its rewards.
	Rewards rewards;
	void Read(const Json &in);
};
using MsgActivityReward = Result<ActivityReward>;

// The side game that the table shows.
struct LotteryTypes {
	Text lotteryType;
	void Read(const Json &in) { ReadMember(in, "openType", lotteryType); }
};
using MsgLotteryTypes = Result<LotteryTypes>;

struct DailyTaskItemData {
	Text Id;
	// The player's progress.
	float v = 0;
	void Read(const Json &in) { READ(in, Id, v); }
};

struct DailyTaskUpdate {
	static constexpr bool isDelayable = true;
	int32_t totalValue = 0;
	std::vector<DailyTaskItemData> list;
	// Levels of the boxes that were opened.
	std::vector<int32_t> gotReward;

	// Amounts that replace those of the tables, because they have grown with the player.
	struct GrownAmounts {
		int32_t from = 0;
		int64_t to = 0;
		void Read(const Json &in) { READ_REQUIRED(in, from, to); }
	};
	std::vector<GrownAmounts> coins;

	void Read(const Json &in)
	{
		READ(in, totalValue, coins);
		READ_REQUIRED(in, list, gotReward);
	}
};
using MsgDailyTaskUpdate = Result<DailyTaskUpdate>;

struct DailyTaskReward {
	int32_t code = 0, position_id = 0, rewardLevel = 0;
	int64_t userId = 0;
	std::vector<int32_t> gotReward;
	Rewards gifts;
	void Read(const Json &in);
};
using MsgDailyTaskReward = Result<DailyTaskReward>;

struct FreeCoinGetInfo {
	int32_t rouletteCounter = 0, diceCounter = 0;
	// Seconds until the coins can be taken.
	int32_t freeCoinCounter = 0;
	int64_t freeCoinGain = 0;
	void Read(const Json &in);
};
using MsgFreeCoinGetInfo = Result<FreeCoinGetInfo>;

struct FreeCoinReward {
	int32_t code = 0;
	// One of FreeCoinBonus::Type.
	int32_t type = 0;
	int32_t vipLevel = 0, factor = 0;
	int64_t vipReward = 0, baseChip = 0, gain = 0;
	std::optional<MsgArtifactAddition> artifactItem;
	// Included in the gain.
	int64_t artifactChip = 0;
	void Read(const Json &in);
};
using MsgFreeCoinReward = Result<FreeCoinReward>;

// The reward for reaching a level of the cannon.
struct GrowUpItemData {
	enum State : int32_t { CLOSED, READY, COLLECTED };
	int32_t weaponId = 0;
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
	int32_t code = 0;
	// Reason of a refusal.
	Text reason;
	int32_t gunLevel = 0;
	// 1 when the player has bought the fund.
	int32_t isUnlock = 0;
	// Sent by the server, but not used here.
	int32_t indexFlg = 0;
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

// Thirty closed boxes, and how often the player can open one.
struct MagicBoxInfo {
	static constexpr int BOXES = 30;
	bool isOpen = true;
	// The boxes that are still closed.
	std::vector<int32_t> canUsePos;
	bool isRoundEnd = false;
	int32_t slotTimes = 0;
	bool hasGotSlotTime = false;
	TimeLeft dayLeftSeconds;
	void Read(const Json &in);
};
using MsgMagicBoxInfo = Result<MagicBoxInfo>;

struct magicRewardItem {
	int64_t count = 0;
	Text name;
	void Read(const Json &in) { READ(in, count, name); }
};

struct rewardItem {
	int32_t pos = 0, unlockday = 0;
	magicRewardItem reward;

	void Read(const Json &in)
	{
		READ(in, pos, unlockday);
		READ_REQUIRED(in, reward);
	}
};

struct MagicRewardList {
	std::vector<rewardItem> rewardArr;
	void Read(const Json &in) { ReadRequiredMember(in, "res", rewardArr); }
};
using MsgMagicRewardList = Result<MagicRewardList>;

// The opened box; `pos` is 0 when the server names none.
struct magicSlotResult {
	int32_t pos = 0;
	bool isRoundEnd = false;
	magicRewardItem reward;
	void Read(const Json &in);
};

struct MagicSlotAnswer {
	magicSlotResult slotResult;
	void Read(const Json &in) { ReadMember(in, "res", slotResult); }
};
using MsgMagicSlotResult = Result<MagicSlotAnswer>;
}
