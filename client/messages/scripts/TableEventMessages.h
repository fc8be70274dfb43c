// Events at a fish table that the game does not show, and the tasks of its cannons. A `reason` other than 0 is a refusal, too.
#pragma once

#include "ScriptMessage.h"
#include "client/messages/MagicBoxMessages.h"

namespace Rivu {
struct TableEvent {
	int gameId = 0, seatId = 0, code = 0;
	int64_t userId = 0;
	void ReadHead(const Json &in) { READ(in, gameId, seatId, userId, code); }
};

// A slot machine that a boss leaves behind: one turn, or several at once.
struct GetBossSlotLeftTimes : TableEvent {
	int leftTimes = 0;
	void Read(const Json &in) { READ(in, leftTimes); }
};
using MsgGetBossSlotLeftTimes = Result<GetBossSlotLeftTimes>;

struct GetBossSlotRewards : TableEvent {
	struct GetBossSlotRewardsRes {
		int leftTimes = 0, rewardId = 0;
		void Read(const Json &in) { READ(in, leftTimes, rewardId); }
	};

	// Whether there are rewards besides coins and diamonds.
	bool isArtifact = false;
	GetBossSlotRewardsRes res;
	Rewards rewards;
	void Read(const Json &in);
};
using MsgGetBossSlotRewards = Result<GetBossSlotRewards>;

struct GetBossSlotTenRewards : TableEvent {
	int leftTimes = 0;
	bool isArtifact = false;
	// Two lists with the same order.
	std::vector<int> rewardIds;
	std::vector<int64_t> rewardCounts;
	void Read(const Json &in);
};
using MsgGetBossSlotTenRewards = Result<GetBossSlotTenRewards>;

// The ice dragon's spikes, and the seats that it freezes.
struct IceDragon : TableEvent {
	int ptStartId = 0, num = 0;
	int reason = 0, pitonId = 0;
	int64_t chip = 0;
	void Read(const Json &in) { READ(in, ptStartId, num, reason, pitonId, chip); }
};
using MsgIceDrgPiton = Result<IceDragon>;
using MsgIceDrgShot = Result<IceDragon>;
using MsgIceDrgShlt = Result<IceDragon>;
using MsgIceDrgShltRmv = Result<IceDragon>;
using MsgIceDrgFrozen = Result<IceDragon>;
using MsgIceDrgthaw = Result<IceDragon>;

// The great and the small Nian.
struct GameNian : TableEvent {
	int fishId = 0;
	int64_t catchUserId = 0, lose = 0;
	void Read(const Json &in) { READ(in, fishId, catchUserId, lose); }
};
using MsgSmallNianEnd = Result<GameNian>;
using MsgGameBigNianDead = Result<GameNian>;
using MsgGameBigNianEnd = Result<GameNian>;
using MsgGameBigNianLoseHp = Result<GameNian>;

struct BigMonsterDead : TableEvent {
	int64_t catchUserId = 0, mineDamage = 0;
	Text startDate, endDate, nextTs;
	int fishId = 0, hasShareBuff = 0;
	void Read(const Json &in) { READ(in, catchUserId, startDate, endDate, nextTs, mineDamage, fishId, hasShareBuff); }
};
using MsgBigMonsterDead = Result<BigMonsterDead>;

// A fish that catches others when it is caught.
struct SpecialFish : TableEvent {
	int fId = 0;
	Text fType;
	std::vector<int> struck;
	int64_t chip = 0;

	void Read(const Json &in)
	{
		READ(in, fType, fId);
		READ_REQUIRED(in, struck);
		ReadMember(RequiredMember(in, "gain"), "chip", chip);
	}
};
using MsgSpecialFish = Result<SpecialFish>;

struct FireDragonClean : TableEvent {
	std::vector<int> catched;
	void Read(const Json &in) { READ_REQUIRED(in, catched); }
};
using MsgFireDragonClean = Result<FireDragonClean>;
using MsgLoonglFishRoar = Result<FireDragonClean>;

struct ComboNbomb : TableEvent {
	void Read(const Json &) {}
};
using MsgComboNbomb = Result<ComboNbomb>;
using MsgGameLotteryShow = Result<ComboNbomb>;

// The server sends the prize beside the "result", not in it.
struct MsgLotteryReward : TableEvent {
	struct Reward {
		int level = 0;
		Text prize;
		void Read(const Json &in) { READ(in, level, prize); }
	};

	int reason = 0;
	Reward reward;
	void Read(const Json &msg);
};

struct PigBossLotteryPool : TableEvent {
	Text action;
	std::vector<int64_t> lotteryPool;

	void Read(const Json &in)
	{
		READ(in, action);
		READ_REQUIRED(in, lotteryPool);
	}
};
using MsgPigBossLotteryPool = Result<PigBossLotteryPool>;

struct NewBatteryReward : TableEvent {
	Rewards rewards;
	void Read(const Json &in) { rewards = ReadRewards(RequiredMember(in, "rewards")); }
};
using MsgNewBattreryReward = Result<NewBatteryReward>;

struct LuckyWheel : ScriptMessage {
	int index = 0, luckyTurntableTimes = 0;
	Map<Text, Json> rw;
	void Read(const Json &in) { READ(in, index, luckyTurntableTimes, rw); }
};
using MsgLuckyTurnTable = Result<LuckyWheel>;

// A board like that of the magic box.
using MsgPearlGift = MsgMagicBoxInfo;

// A task for the cannon, and the one after it.
struct CannonTask : TableEvent {
	int id = 0, progress = 0, state = 0;
	int total = 0, rewardMutiple = 0;
	int64_t notifyChipCount = 0;
	bool isFinalTask = false;
	void Read(const Json &in);
};
using MsgFishCanStartTask = Result<CannonTask>;
using MsgNextFishTaskInfo = Result<CannonTask>;
using MsgRefreshFishTaskInfo = Result<CannonTask>;
using MsgFishTaskInfo = Result<CannonTask>;

// Only the last reward of the server's list counts.
struct FishTaskReward : TableEvent {
	int rewardId = 0;
	int64_t rewardNum = 0;
	void Read(const Json &in);
};
using MsgFishTaskReward = Result<FishTaskReward>;

// The part of the fish game's data that a table needs.
struct FishGameData {
	static constexpr bool isDelayable = true;
	int gunLevel = 0, exp = 0, level = 0;
	int lotteryFishNum = 0, userGuideStep = 0;
	int luckyTurntableTimes = 0, dressWing = 0;
	int64_t lotteryPool = 0;
	void Read(const Json &in);
};
using MsgFishGameData = Result<FishGameData>;
}
