/*
 * Reads the server's answers about free coins from JSON into plain fields.
 */
#include "FreeCoinMessages.h"

#include "client/net/MessageReading.h"

using namespace std;

namespace Rivu {
void FreeCoinGetInfo::Read(const Json &in)
{
	Json res = RequiredMember(in, "res");
	ReadMember(RequiredMember(res, "wheel"), "current", rouletteCounter);
	ReadMember(RequiredMember(res, "dice"), "current", diceCounter);
	ReadMember(res, "left_seconds", secondsToCoins);
	ReadMember(res, "baseChip", freeCoinGain);
}

void FreeCoinReward::Read(const Json &in)
{
	READ(in, code, type);
	// A refusal ends here: the amounts keep their zeros, and `res` is not required of it.
	if(code)
		return;

	Json res = RequiredMember(in, "res");
	ReadMember(res, "vipAdd", vipReward);
	ReadMember(res, "vip", vipLevel);
	READ(res, baseChip, factor);
	// Only the first reward counts; without one the gain stays as it was.
	if(Json rewards = res.At("rewards"); rewards && rewards.Size())
		ReadMember(rewards.At(0), "count", gain);
	artifactItem = MsgArtifactAddition::FromJson(in);
}
}
