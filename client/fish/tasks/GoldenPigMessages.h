// The server's messages about the golden pig: its pools, what a catch brings, and the greatest wins.
#pragma once

#include "client/net/MsgBase.h"

namespace Rivu {
// The golden pig: while the event runs, three pools of coins grow, one for each kind of room.
struct PigBossInfo {
	// Whether the event runs.
	bool isOn = false;
	SharedList<Text> lotteryPool;

	void Read(const Json &in)
	{
		int goldenPigState = 0;
		READ(in, goldenPigState);
		isOn = goldenPigState > 0;
		ReadRequiredMember(in, "goldenPigLotteryPool", lotteryPool);
	}
};
using MsgPigBossInfo = Result<PigBossInfo>;

struct GameCoLotteryPool {
	int gameId = 0;
	SharedList<Text> lotteryPool;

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
	struct Reel {
		// From 1 to 6.
		int symbol = 0;
		// What the symbol pays, before doubling.
		int64_t coins = 0;
	};

	// Other than 0 for a refusal.
	int code = 0;
	int gameId = 0, seatId = 0;
	bool isDoubled = false;
	// The whole reward, doubled already.
	int64_t rewardChip = 0;
	// From the left.
	std::vector<Reel> reels;

	void Read(const Json &in)
	{
		constexpr int DOUBLED = 2;
		int scoreDouble = 0;
		std::vector<int> lotteryList, lotteryScore;
		READ(in, gameId, seatId, code, scoreDouble, rewardChip);
		READ_REQUIRED(in, lotteryList, lotteryScore);
		isDoubled = scoreDouble == DOUBLED;
		for(size_t i = 0; i < std::min(lotteryList.size(), lotteryScore.size()); ++i)
			reels.push_back({.symbol = lotteryList[i], .coins = lotteryScore[i]});
	}
};
using MsgPigBossKillReward = Result<PigBossKillReward>;

struct MsgAuPigRecordItemData {
	Text name, purl;
	// The winner's VIP level.
	int vipLevel = 0;
	// The cannon that the room asks for.
	int minGunLv = 0;
	// The share of the pool in percent.
	int spoils = 0;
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
