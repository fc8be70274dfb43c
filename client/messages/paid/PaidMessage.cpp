/*
 * Reads the code first and takes the rewards and the artifact only when it is 0.
 */
#include "PaidMessage.h"

namespace Rivu {
void PaidMessage::ReadPaid(const Json &in, const char *member)
{
	READ(in, code);
	if(code)
		return;
	items = ReadRewards(in.At(member));
	artifactAddition = MsgArtifactAddition::FromJson(in);
}
}
