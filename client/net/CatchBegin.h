#pragma once

#include "MsgBase.h"
#include "client/core/FishKind.h"
#include "client/tables/FishTables.h"

namespace Rivu {
// The start of the animation of a caught boss. As an event, it tells that the animation delays other messages.
struct CatchBegin {
	static constexpr const char *EVENT = "boss_begin";
	// One of FishKind, as the server also numbers the fish of the tables.
	int kind = 0;
	Config::Fish::Type fishType = Config::Fish::SMALL;

	void Read(const Json &in)
	{
		ReadMember(in, "fishId", kind);
		READ(in, fishType);
	}

	bool IsDelayableFish() const
	{
		if(kind == FishKind::GOLDEN_PALM || kind == FishKind::DRAGON_PLATE)
			return true;
		return fishType >= Config::Fish::BOSS && kind != FishKind::GOLDEN_PIG && kind != FishKind::GOD_OF_WEALTH;
	}
};
using MsgCatchBegin = Result<CatchBegin>;
}
