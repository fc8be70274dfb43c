/*
 * Reads the state of the magic box and the result of opening one; an empty "res" means closed, and
 * nothing more is read.
 */
#include "MagicBoxMessages.h"

#include "client/net/MessageReading.h"

using namespace std;

namespace Rivu {
void MagicBoxInfo::Read(const Json &in)
{
	Json res = RequiredMember(in, "res");
	isOpen = res.Size();
	if(!isOpen)
		return;

	vector<int> usedPositions;
	READ_REQUIRED(res, usedPositions);
	// Positions count from 1: with 1 and 3 used, 2 and 4 to 30 are added.
	for(int pos = 1; pos <= BOXES; ++pos) {
		if(ranges::find(usedPositions, pos) == usedPositions.end())
			canUsePos.push_back(pos);
	}

	int roundEnd = 0, gotSlotTime = 0;
	ReadMember(res, "isRoundEnd", roundEnd);
	ReadMember(res, "hasGotSlotTime", gotSlotTime);
	isRoundEnd = roundEnd == 1;
	hasGotSlotTime = gotSlotTime == 1;
	READ(res, slotTimes, dayLeftSeconds);
}

void magicSlotResult::Read(const Json &in)
{
	READ(in, pos, isRoundEnd);
	// Just the first reward counts; an empty list leaves `reward` unchanged.
	if(Json rewards = in.At("rewards"); rewards && rewards.Size())
		ReadValue(rewards.At(0), reward);
}
}
