// Two board games beside the table: the corsair's islands, and a dice game for the best prizes. A `code` other than 0 is a refusal.
#pragma once

#include "MsgGiftItem.h"
#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
using CommonItems = List<Obj<MsgCommonItem>>;

// A pirate who blocks the way until the player has beaten him.
struct CorsairPirate {
	bool isOver = false;
	// The pirate's hit points at the beginning.
	int64_t totalBlood = 0;
	// When the fight began.
	int64_t startTs = 0;
	// The damage so far.
	int64_t hurt = 0;
	int32_t hitTimes = 0, type = 0;
	int32_t round = 0, leftSeconds = 0;
	CommonItems pirateItems;
	void Read(const Json &in);
};

struct CorsairHuntingAttack {
	int32_t code = 0, attackType = 0;
	int64_t leftBlood = 0, hitValue = 0;
	bool isDouble = false;
	CommonItems items;
	void Read(const Json &in);
};
using MsgCorsairHuntingAttack = Result<CorsairHuntingAttack>;

struct CorsairMap {
	static constexpr int NODES = 35;
	static constexpr int LEVELS = 6;
	// The value in `nodes` for a place with a pirate.
	static constexpr int PIRATE = 5;
	int32_t level = 0, mission = 0;
	int32_t pos = 0, leftSeconds = 0;
	float score = 0;
	int64_t totalGain = 0;
	std::vector<int64_t> levelGains;
	std::vector<int32_t> nodes;
	std::optional<CorsairPirate> pirate;
	void Read(const Json &in);
	// Whether the player stands before the pirate.
	bool isPirate() const { return pos >= 0 && size_t(pos) < nodes.size() && nodes[size_t(pos)] == PIRATE; }
};
using MsgCorsairMap = Result<CorsairMap>;

struct CorsairMove {
	// A move that costs no compass.
	static constexpr int FREE = 3;
	int32_t code = 0, nextPos = 0, moveType = 0;
	float dirX = 0, dirY = 0;
	CommonItems items;
	std::optional<CorsairPirate> pirate;
	void Read(const Json &in);
};
using MsgCorsairMove = Result<CorsairMove>;

struct CorsairNotifyDailyReward {
	int32_t totalCount = 0, dayUseCount = 0, leftSeconds = 0;
	bool recvFlag = false;
	CommonItems items;
	void Read(const Json &in);
};
using MsgCorsairNotifyDailyReward = Result<CorsairNotifyDailyReward>;

struct CorsairGetDailyReward {
	int32_t code = 0;
	CommonItems items;
	void Read(const Json &in);
};
using MsgCorsairGetDailyReward = Result<CorsairGetDailyReward>;

// A fish has dropped a compass.
struct CorsairNotifyItem {
	int32_t fishId = 0, itemTotalCount = 0, itemCount = 0;
	bool isShowTip = false, isGetReward = false;
	void Read(const Json &in);
};
using MsgCorsairNotifyItem = Result<CorsairNotifyItem>;

// The reward of a cell.
struct MonoPolyRewardItem : Shared {
	enum Type : int32_t { COMMON, RATIO, MISSION };
	int32_t itemId = 0;
	Type type = COMMON;
	int64_t itemCount = 0;
	// The ratio by which the rewards grow.
	float addition = 0;
	bool isGangzhu = false;
	// Id of the wallet's hold, which ends when the reward's effect has landed, see HeldGains; 0 for none.
	int32_t evtId = 0;
};
using MonopolyRewards = List<Obj<MonoPolyRewardItem>>;

// The page gets these three messages unchanged.
struct MsgMonopolyInfo : Shared {
	static constexpr bool isDelayable = true;
	int32_t spinLeft = 0, spinBarValue = 0, spinBarTotal = 0;
	int32_t chessIndex = 0, fishId = 0, drop_count = 0;
	int64_t poolChips = 0;
	void Read(const Json &msg);
};

struct MsgMonopolyMap : Shared {
	int32_t code = 0;
	int32_t mission_id = 0, fianlIndex = 0, pos = 0;
	int32_t lottery_count = 0, activityLeftSeconds = 0;
	// Dice for a new day.
	int32_t drop_count = 0;
	List<int32_t> pointers, rewards;
	Map<int32_t, int32_t> transfers;
	MonopolyRewards finalRewards;
	// One list for each mission.
	List<MonopolyRewards> missionRewards;
	float addition = 0;
	void Read(const Json &msg);
};

struct MsgMonopolyMove : Shared {
	int32_t code = 0, spinNum = 0, lottery_count = 0;
	List<int32_t> move_list;
	MonopolyRewards cur_mission_prize;
	// One list for each step.
	List<MonopolyRewards> move_rewards;
	void Read(const Json &msg);
};

struct MonopolyNotifyDailyReward {
	int32_t code = 0, totalCount = 0, dayUseCount = 0;
	int32_t leftSeconds = 0, task_id = 0;
	bool recvFlag = false;
	MonopolyRewards items;
	void Read(const Json &in);
};
using MsgMonopolyNotifyDailyReward = Result<MonopolyNotifyDailyReward>;

struct MonopolyGetDailyReward {
	int32_t code = 0;
	MonopolyRewards items;
	void Read(const Json &in);
};
using MsgMonopolyGetDailyReward = Result<MonopolyGetDailyReward>;
}
