// Pearls that fish and machines drop until a task is full, and an offer for players without coins.
#pragma once

#include "client/core/TimeLeft.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/net/MsgBase.h"

namespace Rivu {
struct PearlGameShowDock {
	bool isOpen = false;
	void Read(const Json &in) { ReadMember(in, "is_open", isOpen); }
};
using MsgPearlGameShowDock = Result<PearlGameShowDock>;

struct TaskInfo {
	float current_peal_count = 0, require_peal_count = 0;
	// Empty once all tasks are done.
	Text task_id;
	std::vector<MsgGrowUpRewardItemData> items;
	bool AreAllDone() const { return task_id.empty(); }

	void Read(const Json &in)
	{
		READ(in, current_peal_count, require_peal_count, task_id);
		READ_REQUIRED(in, items);
	}
};

// The state of the task, or the drop of a single fish or spin.
struct PearlGiftTaskInfo {
	static constexpr bool isDelayable = true;
	TaskInfo taskInfo;
	TimeLeft countdown_sec;
	// The fish that has dropped the pearls; 0 for other messages.
	int fish_id = 0;
	// The number of dropped pearls.
	float drop_num = 0;
	// The lowest level and the lowest bet at machines.
	int layer_limit = 0;
	int64_t bet_limit = 0;
	// Away from the tables: the message has the state of the task, not the drop of a spin.
	bool is_enter = false;
	void Read(const Json &in);
};
using MsgPearlGiftTaskInfo = Result<PearlGiftTaskInfo>;

struct PearlPresentReward {
	bool success = false;
	TimeLeft countdown_sec;
	std::vector<MsgGrowUpRewardItemData> rewards;
	// The next task, if there is one.
	std::optional<TaskInfo> task_info;
	void Read(const Json &in);
};
using MsgPearlPresentReward = Result<PearlPresentReward>;

struct MsgPearBankruptGiftInfo {
	std::vector<MsgGrowUpRewardItemData> list;
	// The price in coupons.
	int exchange_count = 0;
	int buy_count = 0, buy_limit = 0;
	Text exchange_item, product_id;
	bool IsSoldOut() const { return buy_count >= buy_limit; }
	void Read(const Json &in);
};

struct PearlBankruptGift {
	bool isOpen = false;
	TimeLeft countdown;
	std::vector<MsgPearBankruptGiftInfo> giftList;
	void Read(const Json &in);
};
using MsgPearlBankruptGift = Result<PearlBankruptGift>;

struct PearlBankruptFreeGift {
	bool success = false;
	std::vector<MsgGrowUpRewardItemData> list;
	void Read(const Json &in);
};
using MsgPearlBankruptFreeGift = Result<PearlBankruptFreeGift>;
}
