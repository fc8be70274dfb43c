#pragma once

#include "MsgBase.h"

namespace Rivu {
// The show of a caught boss begins.
struct CatchBegin {
	int32_t fishId = 0, fishType = 0;
	void Read(const Json &in) { READ(in, fishId, fishType); }
	// Whether other messages would cover it.
	bool IsDelayableFish() const
	{
		if(fishId == 1409 || fishId == 1410)
			return true;
		return fishType >= 5 && fishId != 1509 && fishId != 1512;
	}
};
using MsgCatchBegin = Result<CatchBegin>;
}
