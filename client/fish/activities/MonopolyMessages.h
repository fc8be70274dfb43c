// The server's messages about a dice game for the best prizes. A `code` other than 0 is a refusal.
#pragma once

#include "client/messages/paid/MsgGiftItem.h"
#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// The reward of a cell.
struct MonoPolyRewardItem : Shared {
	enum Type : int { COMMON, RATIO, MISSION };
	int itemId = 0;
	Type type = COMMON;
	int64_t itemCount = 0;
	// The ratio by which the rewards grow.
	float addition = 0;
	bool isGangzhu = false;
	// Id of the wallet's hold, which ends when the reward's effect has landed, see Wallet; 0 for none.
	int evtId = 0;
};
using MonopolyRewards = SharedList<Obj<MonoPolyRewardItem>>;

// The page gets these three messages unchanged.
struct MsgMonopolyInfo : Shared {
	static constexpr bool isDelayable = true;
	int spinLeft = 0, spinBarValue = 0, spinBarTotal = 0;
	int chessIndex = 0, fishId = 0, drop_count = 0;
	int64_t poolChips = 0;
	void Read(const Json &msg);
};

struct MsgMonopolyMap : Shared {
	int code = 0;
	int mission_id = 0, fianlIndex = 0, pos = 0;
	int lottery_count = 0, activityLeftSeconds = 0;
	// Dice for a new day.
	int drop_count = 0;
	SharedList<int> pointers, rewards;
	Map<int, int> transfers;
	MonopolyRewards finalRewards;
	// One list for each mission.
	SharedList<MonopolyRewards> missionRewards;
	float addition = 0;
	void Read(const Json &msg);
};

struct MsgMonopolyMove : Shared {
	int code = 0, spinNum = 0, lottery_count = 0;
	SharedList<int> move_list;
	MonopolyRewards cur_mission_prize;
	// One list for each step.
	SharedList<MonopolyRewards> move_rewards;
	void Read(const Json &msg);
};

struct MonopolyNotifyDailyReward {
	int code = 0, totalCount = 0, dayUseCount = 0;
	int leftSeconds = 0, task_id = 0;
	bool recvFlag = false;
	MonopolyRewards items;
	void Read(const Json &in);
};
using MsgMonopolyNotifyDailyReward = Result<MonopolyNotifyDailyReward>;

struct MonopolyGetDailyReward {
	int code = 0;
	MonopolyRewards items;
	void Read(const Json &in);
};
using MsgMonopolyGetDailyReward = Result<MonopolyGetDailyReward>;
}
