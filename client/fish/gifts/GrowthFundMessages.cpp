/*
 * Reads the fund's answers; a refusal ends after its reason, so its lists stay empty.
 */
#include "GrowthFundMessages.h"

namespace Rivu {
void GrowUpUpdate::Read(const Json &in)
{
	READ(in, code);
	if(code)
		return READ(in, reason);
	READ(in, isUnlock);
	READ_REQUIRED(in, gunUpReward, growUpFundReward);
}

void GrowUpReward::Read(const Json &in)
{
	GrowUpUpdate::Read(in);
	if(!code)
		READ_REQUIRED(in, rewardList);
}
}
