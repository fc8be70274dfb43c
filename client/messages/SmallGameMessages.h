// The server's messages about events and small games at a table.
#pragma once

#include "Map.h"
#include "MsgBase.h"
#include "MsgGiftItem.h"

namespace Rivu {
// The golden pig: while the event runs, three pools of coins grow, one for each kind of room.
struct PigBossInfo {
	// Above 0 while the event runs.
	int32_t goldenPigState = -1;
	List<Text> lotteryPool;

	void Read(const Json &in)
	{
		READ(in, goldenPigState);
		ReadRequiredMember(in, "goldenPigLotteryPool", lotteryPool);
	}
};
using MsgPigBossInfo = Result<PigBossInfo>;

struct GameCoLotteryPool {
	int32_t gameId = 0;
	List<Text> lotteryPool;

	void Read(const Json &in)
	{
		READ(in, gameId);
		READ_REQUIRED(in, lotteryPool);
	}
};
using MsgPigBossStart = Result<GameCoLotteryPool>;
using MsgGameCoLotteryPool = Result<GameCoLotteryPool>;

// Three reels decide the reward for the player who has caught the pig.
struct PigBossKillReward {
	int32_t gameId = 0, seatId = 0, code = 0;
	int32_t scoreDouble = 0;
	int64_t rewardChip = 0;
	// The symbols, 1 to 6, and the value of each.
	List<int32_t> lotteryList, lotteryScore;

	void Read(const Json &in)
	{
		READ(in, gameId, seatId, code, scoreDouble, rewardChip);
		READ_REQUIRED(in, lotteryList, lotteryScore);
	}
};
using MsgPigBossKillReward = Result<PigBossKillReward>;

struct MsgAuPigRecordItemData {
	Text name, purl;
	// The winner's VIP level.
	int32_t vipLevel = 0;
	// The cannon that the room asks for.
	int32_t minGunLv = 0;
	// The share of the pool in percent.
	int32_t spoils = 0;
	// The coins of the win.
	int64_t lotteryChip = 0;
	// Seconds since the win.
	int64_t fromNow = 0;
	void Read(const Json &in) { READ(in, name, purl, vipLevel, lotteryChip, minGunLv, spoils, fromNow); }
};

// Passed on unchanged to the window that shows it.
struct MsgAuPigBossUpdate : Shared {
	MsgAuPigRecordItemData highestRecord;
	std::vector<int64_t> lotteryPool;
	std::vector<MsgAuPigRecordItemData> recordList;
	void Read(const Json &in) { READ_REQUIRED(in, highestRecord, lotteryPool, recordList); }
};

// All players at a table race for the same kinds of fish. Passed on unchanged to the view that shows it.
struct MsgTreasureTask : Shared {
	struct Ranks {
		int64_t uid = 0;
		// Number of caught fish by kind.
		Map<Text, int32_t> catchDic;
		void Read(const Json &in);
	};

	// "ready", "start", "rank" or "finish".
	Text action;
	// Whether the game itself ends the race, since the server's message is overdue.
	bool isTimeout = false;
	int32_t gameId = 0, taskId = 0, timeLong = 0;
	std::map<int32_t, Ranks> ranks;
	Map<Text, int64_t> reward;
	void Read(const Json &in);
};

// The cards that open a small game.
struct XiaoGeiMuInfo {
	int32_t level = 0, cardNum = 0;
	int32_t multi = 0, roomId = 0;
	std::vector<int32_t> allXiaoGeiMuSids;

	void Read(const Json &in)
	{
		READ(in, level, cardNum, multi, roomId);
		ReadMember(in, "allMiniGameSids", allXiaoGeiMuSids);
	}
};
using MsgXiaoGeiMuInfo = Result<XiaoGeiMuInfo>;

struct XiaoGeiMuStart {
	int32_t gameId = 0, seatId = 0, reason = 0;
	int32_t cardId = 0, multi = 0, reward2 = 0;
	std::vector<int32_t> reward, reward1;
	void Read(const Json &in) { READ(in, gameId, seatId, reason, cardId, multi, reward, reward1, reward2); }
};
using MsgXiaoGeiMuStart = Result<XiaoGeiMuStart>;

struct XiaoGeiMuDraw {
	int32_t gameId = 0, seatId = 0, reason = 0;
	int32_t reward = 0, isEnd = 0, loc = 0;
	int64_t win = 0, totalWin = 0;
	void Read(const Json &in) { READ(in, gameId, seatId, reason, reward, win, isEnd, totalWin, loc); }
};
using MsgXiaoGeiMuDraw = Result<XiaoGeiMuDraw>;
// The sector of a wheel, 0 to 5.
using MsgXiaoGeiMuSpin = Result<XiaoGeiMuDraw>;

// The current task of a new player, and its progress.
struct NewUserTask {
	struct Info {
		int32_t missionId = 0, isFinish = 0, isRewarded = 0;
		float number = 0, progress = 0;
		// The key of the task's name.
		Text target;
		// The names of the pictures.
		Text target_icon, reward_icon;
		Rewards reward;

		void Read(const Json &in)
		{
			READ(in, missionId, isFinish, isRewarded, number, progress, target, target_icon, reward_icon);
			reward = ListedRewards(in.At("reward"));
		}
	};

	int32_t code = 0;
	bool new_user_task_can_show = false;
	Info new_user_task_info;

	void Read(const Json &in)
	{
		READ(in, code, new_user_task_can_show);
		READ_REQUIRED(in, new_user_task_info);
	}
};
using MsgNewUserTask = Result<NewUserTask>;

struct NewUserTaskReward {
	int32_t code = 0;
	Json reward;
	void Read(const Json &in) { READ(in, code, reward); }
};
using MsgNewUserTaskReward = Result<NewUserTaskReward>;
}
