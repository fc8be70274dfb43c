#include "TableEventMessages.h"

#include "ItemId.h"

namespace Rivu {
MESSAGE(MsgGetBossSlotLeftTimes, "game_getBossSlotLeftTimes")
MESSAGE(MsgGetBossSlotRewards, "game_getBossSlotRewards")
MESSAGE(MsgGetBossSlotTenRewards, "game_getBossMutipleSlotRewards")
MESSAGE(MsgIceDrgPiton, "iceDrg_piton")
MESSAGE(MsgIceDrgShot, "iceDrg_shot")
MESSAGE(MsgIceDrgShlt, "iceDrg_shlt")
MESSAGE(MsgIceDrgShltRmv, "iceDrg_shltrmv")
MESSAGE(MsgIceDrgFrozen, "iceDrg_frozen")
MESSAGE(MsgIceDrgthaw, "iceDrg_thaw")
MESSAGE(MsgSmallNianEnd, "smallNian_smallNianEnd")
MESSAGE(MsgSpecialFish, "specialFish")
MESSAGE(MsgFishCanStartTask, "checkStartGunTask")
MESSAGE(MsgFishTaskInfo, "game_getGunTaskInfo")
MESSAGE(MsgNextFishTaskInfo, "game_beginNextGunTask")
MESSAGE(MsgRefreshFishTaskInfo, "game_refreshGunTaskInfo")
MESSAGE(MsgFishTaskReward, "game_getGunTaskFinalReward")

namespace {
	bool IsThing(const MsgGiftItem &reward) { return reward._id != Money::COINS && reward._id != Money::DIAMONDS; }
}

void GetBossSlotRewards::Read(const Json &in)
{
	ReadHead(in);
	DEMAND(in, res);
	rewards = ListedRewards(Demanded(in.At("res"), "reward"));
	for(const MsgGiftItem &reward : rewards)
		isArtifact |= IsThing(reward);
}

void GetBossSlotTenRewards::Read(const Json &in)
{
	ReadHead(in);
	Json res = Demanded(in, "res");
	READ(res, leftTimes);
	for(const MsgGiftItem &reward : ListedRewards(Demanded(res, "rewards"))) {
		rewardIds.push_back(reward._id);
		rewardCounts.push_back(reward._count);
		isArtifact |= IsThing(reward);
	}
}

void MsgLotteryReward::Read(const Json &msg)
{
	Json result = Demanded(msg, "result");
	ReadHead(result);
	READ(result, reason);
	DEMAND(msg, reward);
}

void GunTask::Read(const Json &in)
{
	ReadHead(in);
	Json res = Demanded(in, "res");
	READ(res, id, progress, state, total, notifyChipCount, rewardMutiple, isFinalTask);
}

void FishTaskReward::Read(const Json &in)
{
	ReadHead(in);
	for(const MsgGiftItem &reward : ListedRewards(Demanded(in, "res"))) {
		rewardId = reward._id;
		rewardNum = reward._count;
	}
}

void FishGameData::Read(const Json &in)
{
	Json gdata = Demanded(in, "gdata");
	READ(gdata, gunLevel, exp, level, lotteryFishNum, lotteryPool, userGuideStep, luckyTurntableTimes, dressWing);
	dressWing %= ItemId::SERVER;
}
}
