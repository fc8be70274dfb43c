// The server's messages about the golden pig: its pools, what a catch brings, and the greatest wins.
#pragma once

#include "client/net/MsgBase.h"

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
	// Other than 0 for a refusal.
	int32_t code = 0;
	int32_t gameId = 0, seatId = 0;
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
}
