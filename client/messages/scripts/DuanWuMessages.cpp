/*
 * Ties the festival's messages to their names and reads those that unwrap nested members or bring
 * rewards. The rewards are read here but not booked.
 */
#include "DuanWuMessages.h"

namespace Rivu {
MESSAGE(MsgDuanWuActiveBuy, "game_duanwu_buy_super_box")
MESSAGE(MsgDuanWuActiveInfo, "game_duanwu_active_info")
MESSAGE(MsgDuanWuActiveLottery, "game_duanwu_lottery")
MESSAGE(MsgDuanWuActiveReward, "game_duanwu_active_reward")
MESSAGE(MsgDuanWuSuperList, "game_duanwu_super_reward_list")

void DuanWuActiveInfo::Read(const Json &in)
{
	// The values lie two levels deep, in an "info" inside another "info".
	Json info = RequiredMember(RequiredMember(in, "info"), "info");
	READ(info, vipLevel, endTime, hasGotVipBox, boxCount);
	ReadMember(info, "startTime", startTimes);
}

void DuanWuActiveBuy::Read(const Json &in)
{
	Json res = RequiredMember(in, "res");
	READ(res, superBoxCount);
	// Taken with At, so unlike "res" the rewards are not demanded of the document.
	rewards = ReadRewards(res.At("rewards"));
}

void DuanWuActiveReward::Read(const Json &in)
{
	READ(in, actId, zongziType);
	rewards = ReadRewards(RequiredMember(in, "reward"));
}
}
