// The server's messages about events and small games at a table. A `code` or `reason` other than 0 is a refusal.
#pragma once

#include "MsgGiftItem.h"
#include "client/net/MsgBase.h"
#include "engine/core/Map.h"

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
	int32_t gameId = 0, seatId = 0;
	// Not used by the game.
	int32_t code = 0;
	// 2 when the reward is doubled, otherwise 1.
	int32_t scoreDouble = 0;
	// The whole reward, doubled already.
	int64_t rewardChip = 0;
	// The symbols on the three reels, from 1 to 6.
	List<int32_t> lotteryList;
	// The coins for each of these symbols, before doubling.
	List<int32_t> lotteryScore;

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
	int32_t gameId = 0, taskId = 0, timeLong = 0;
	std::map<int32_t, Ranks> ranks;
	Map<Text, int64_t> reward;
	void Read(const Json &in);
};

// The cards that open a small game.
struct GameCards {
	int32_t level = 0, cardNum = 0;
	int32_t multi = 0, roomId = 0;
	std::vector<int32_t> allXiaoGeiMuSids;

	void Read(const Json &in)
	{
		READ(in, level, cardNum, multi, roomId);
		ReadMember(in, "allMiniGameSids", allXiaoGeiMuSids);
	}
};
using MsgXiaoGeiMuInfo = Result<GameCards>;

// A card was played, and its game begins.
struct XiaoGeiMuStart {
	int32_t gameId = 0, seatId = 0;
	// Other than 0 when the server has refused, such as 1 for a player without a card.
	int32_t reason = 0;
	// 8101 for the mermaid's coins, 8201 for the chests.
	int32_t cardId = 0;
	// The coins by which all prizes are multiplied.
	int32_t multi = 0;
	// Chests only: the number of fields on the wheel.
	int32_t reward2 = 0;
	// The mermaid's prizes, such as 30, 40, 80.
	std::vector<int32_t> reward;
	// The prizes in the chests.
	std::vector<int32_t> reward1;
	void Read(const Json &in) { READ(in, gameId, seatId, reason, cardId, multi, reward, reward1, reward2); }
};
using MsgXiaoGeiMuStart = Result<XiaoGeiMuStart>;

// A coin was turned over, a chest opened, or the wheel turned.
struct MiniGameDraw {
	int32_t gameId = 0, seatId = 0;
	// Other than 0 when the server has refused.
	int32_t reason = 0;
	// Under a coin: 1 is a mermaid, 2 gold, 3 a witch. In a chest its prize; on the wheel the field, from 0 on.
	int32_t reward = 0;
	// 1 when the game is over.
	int32_t isEnd = 0;
	// The coin or chest that the player has chosen, from 0 on.
	int32_t loc = 0;
	// The coins of this draw.
	int64_t win = 0;
	// The coins of the whole game so far.
	int64_t totalWin = 0;
	void Read(const Json &in) { READ(in, gameId, seatId, reason, reward, win, isEnd, totalWin, loc); }
};
using MsgXiaoGeiMuDraw = Result<MiniGameDraw>;
using MsgXiaoGeiMuSpin = Result<MiniGameDraw>;

// The current task of a new player.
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
			reward = ReadRewards(in.At("reward"));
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
