#include "BagMessages.h"

namespace Rivu {
void ItemRecycle::Read(const Json &in)
{
	BagAnswer::Read(in);
	if(!code)
		READ_REQUIRED(in, gain);
}

void UseLaserBox::Read(const Json &in)
{
	BagAnswer::Read(in);
	READ(in, boxType);
	if(!code)
		reward = ReadRewards(in.At("reward"));
}

void UseWingBox::Read(const Json &in)
{
	BagAnswer::Read(in);
	if(!code && in.Has("reward"))
		reward = ReadRewards(in.At("reward"));
}
}
