/*
 * Reads rewards for VIPs and members, and describes to scripts the two classes that they use for a
 * returning VIP. The readers for the returning VIP rely on `code`, which they don't read
 * themselves, so ReadHead has to run before them.
 */
#include "VipMessages.h"

#include "client/core/ItemId.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
MESSAGE(MsgSuperVipReward, "user_get_vip_privilege")
MESSAGE(MsgSuperVipTip, "user_vip_privilege_tip")
MESSAGE(WeekMemReward, "game_member_week_reward")

void HighVipBackStatus::Read(const Json &in)
{
	// A refusal needs no "res"; without this return, the required members below would be demanded
	// from it.
	if(code)
		return;
	Json res = RequiredMember(in, "res");
	READ(res, uidType, leftSeconds, dayIndex);
	// The days are members named by number, "1" for the first, so the loop starts at 1 and every
	// day must be there.
	for(int day = 1; day <= RetiredGameData::HighVipBack::DAYS; ++day)
		ReadRequiredMember(RequiredMember(res, "days"), to_string(day), days[day]);
}

void HighVipBackReward::Read(const Json &in)
{
	if(code)
		return;
	Json res = RequiredMember(in, "res");
	READ(res, dayIndex);
	rewards = ReadRewards(RequiredMember(res, "rewards"));
}

void SuperVipReward::Read(const Json &in)
{
	READ(in, code);
	for(const MsgGiftItem &reward : ReadRewards(RequiredMember(in, "rwx"))) {
		// Rewards that are not items are dropped here, so `rewards` can be empty although the
		// server sent some.
		if(ItemId::IsItem(reward._id))
			rewards.Add(reward);
	}
}

REFLECT(MsgHighVipBackStatus::DayInfo, Shared) { FIELDS(day, value, state); }
REFLECT(MsgHighVipBackReward::RewardItem, Shared) { FIELDS(itemId, itemCount); }
}
