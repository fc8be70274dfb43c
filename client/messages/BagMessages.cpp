#include "BagMessages.h"

namespace Rivu {
void ItemRecycle::Read(const Json &in)
{
	BagAnswer::Read(in);
	Json got;
	if(!code) {
		ReadRequiredMember(in, "gain", got);
		gain = GetRewardDict(got);
	}
}

void UserLaserBox::Read(const Json &in)
{
	BagAnswer::Read(in);
	READ(in, boxType);
	if(!code)
		reward = PaidRewards(in.At("reward"));
}

void UseWingBox::Read(const Json &in)
{
	BagAnswer::Read(in);
	if(!code && in.Has("reward"))
		reward = PaidRewards(in.At("reward"));
}
}
