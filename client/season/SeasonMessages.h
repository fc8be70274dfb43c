#pragma once

#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// A caught fish has dropped items that count in the season.
struct SeasonDrop {
	int Count = 0, FishId = 0;
	// The item's name.
	Text Name;

	void Read(const Json &in)
	{
		Json res = RequiredMember(in, "res");
		ReadMember(res, "count", Count);
		ReadMember(res, "fishId", FishId);
		ReadMember(res, "name", Name);
	}
};
using MsgCompetitionDrop = Result<SeasonDrop>;
}
