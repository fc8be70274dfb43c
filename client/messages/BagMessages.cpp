/*
 * Reads the answers about items and boxes. The base goes first, because rewards are read only if
 * its `code` is 0.
 */
#include "BagMessages.h"

namespace Rivu {
void ItemRecycle::Read(const Json &in)
{
	BagAnswer::Read(in);
	Json content;
	if(!code) {
		ReadRequiredMember(in, "gain", content);
		gain = GetRewardDict(content);
	}
}

void UseLaserBox::Read(const Json &in)
{
	BagAnswer::Read(in);
	READ(in, boxType);
	if(!code)
		reward = BookRewards(in.At("reward"));
}

void UseWingBox::Read(const Json &in)
{
	BagAnswer::Read(in);
	if(!code && in.Has("reward"))
		reward = BookRewards(in.At("reward"));
}
}
