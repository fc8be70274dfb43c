/*
 * Reads the answers of the bag that bring something, taking what was gained only when the code is
 * 0.
 */
#include "BagMessages.h"

namespace Rivu {
void ItemsSold::Read(const Json &in)
{
	BagAnswer::Read(in);
	if(!code)
		READ_REQUIRED(in, gain);
}

void LaserBoxOpened::Read(const Json &in)
{
	BagAnswer::Read(in);
	READ(in, boxType);
	if(!code)
		reward = ReadRewards(in.At("reward"));
}

void WingBoxOpened::Read(const Json &in)
{
	BagAnswer::Read(in);
	if(!code && in.Has("reward"))
		reward = ReadRewards(in.At("reward"));
}
}
