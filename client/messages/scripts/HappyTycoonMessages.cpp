#include "HappyTycoonMessages.h"

namespace Rivu {
void MsgHappyTycoon::Read(const Json &msg)
{
	if(Json result = msg.At("result")) {
		ReadHead(result);
		READ_REQUIRED(result, info);
	}
	else
		ReadValue(msg, info);
}

void HappyGetHappyScore::Read(const Json &in)
{
	ReadRequiredMember(in, "catch", catchDict);
	ReadRequiredMember(in, "arena", arenaDict);
	ReadRequiredMember(in, "treasure", treasureDict);
	ReadRequiredMember(in, "other", otherDict);
}
}
