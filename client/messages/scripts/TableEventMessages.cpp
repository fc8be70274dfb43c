/*
 * Ties table event types to the names of their messages and holds the readers that are more than a
 * plain list of members. Several names can share one type: the six iceDrg messages are all a
 * Result<IceDragon>, and four gun task messages are a Result<CannonTask>, so a change to one
 * reader reaches all its messages. The readers unpack the nested "res", "result" or "gdata" and
 * turn reward lists into the flat fields that scripts use.
 */
#include "TableEventMessages.h"

#include "client/core/ItemId.h"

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
MESSAGE(MsgLuckyTurnTable, "game_lucky_turntable_lottery")
MESSAGE(MsgSpecialFish, "specialFish")
MESSAGE(MsgFishCanStartTask, "checkStartGunTask")
MESSAGE(MsgFishTaskInfo, "game_getGunTaskInfo")
MESSAGE(MsgNextFishTaskInfo, "game_beginNextGunTask")
MESSAGE(MsgRefreshFishTaskInfo, "game_refreshGunTaskInfo")
MESSAGE(MsgFishTaskReward, "game_getGunTaskFinalReward")

namespace {
	bool IsBesideMoney(const MsgGiftItem &reward) { return reward._id != CurrencyId::COINS && reward._id != CurrencyId::DIAMONDS; }
}

void GetBossSlotRewards::Read(const Json &in)
{
	READ_REQUIRED(in, res);
	// The same "res" is read twice: once as a struct for its counters, and here for the list
	// inside it.
	rewards = ReadRewards(RequiredMember(in.At("res"), "reward"));
	isArtifact = rewards.HasAny(IsBesideMoney);
}

void GetBossSlotTenRewards::Read(const Json &in)
{
	Json res = RequiredMember(in, "res");
	READ(res, leftTimes);
	// One pass fills both lists, so index i means the same reward in each. A single reward besides
	// money is enough to set isArtifact for the whole turn.
	for(const MsgGiftItem &reward : ReadRewards(RequiredMember(res, "rewards"))) {
		rewardIds.push_back(reward._id);
		rewardCounts.push_back(reward._count);
		isArtifact |= IsBesideMoney(reward);
	}
}

void MsgLotteryReward::Read(const Json &msg)
{
	// This type is no Result and reads its own head, which sits inside "result", while the reward
	// is a member of the message itself.
	Json result = RequiredMember(msg, "result");
	ReadHead(result);
	READ(result, reason);
	READ_REQUIRED(msg, reward);
}

void CannonTask::Read(const Json &in)
{
	Json res = RequiredMember(in, "res");
	READ(res, id, progress, state, total, notifyChipCount, rewardMutiple, isFinalTask);
}

void FishTaskReward::Read(const Json &in)
{
	// Each pass overwrites the one before, and an empty list leaves both fields at 0.
	for(const MsgGiftItem &reward : ReadRewards(RequiredMember(in, "res"))) {
		rewardId = reward._id;
		rewardNum = reward._count;
	}
}

// A dressWing of SERVER_OFFSET + 3 ends up as 3, and one from 0 up to the offset stays as it is.
void FishGameData::Read(const Json &in)
{
	Json gdata = RequiredMember(in, "gdata");
	READ(gdata, gunLevel, exp, level, lotteryFishNum, lotteryPool, userGuideStep, luckyTurntableTimes, dressWing);
	// Scripts expect the remainder, whatever the number.
	dressWing %= ItemId::SERVER_OFFSET;
}
}
