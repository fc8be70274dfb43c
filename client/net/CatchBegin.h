#pragma once

#include "FishKind.h"
#include "FishTables.h"
#include "MsgBase.h"

namespace Rivu {
// The start of the animation of a caught boss.
struct CatchBegin {
	int32_t fishId = 0, fishType = 0;
	void Read(const Json &in) { READ(in, fishId, fishType); }

	// Whether the animation delays other messages.
	bool IsDelayableFish() const
	{
		if(fishId == FishKind::GOLDEN_PALM || fishId == FishKind::DRAGON_PLATE)
			return true;
		return fishType >= Config::Fish::BOSS && fishId != FishKind::GOLDEN_PIG && fishId != FishKind::GOD_OF_WEALTH;
	}
};
using MsgCatchBegin = Result<CatchBegin>;
}
