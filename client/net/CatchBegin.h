#pragma once

#include "MsgBase.h"
#include "client/core/FishKind.h"
#include "client/core/Raise.h"
#include "client/tables/FishTables.h"

namespace Rivu {
// A boss was caught whose animation delays other messages.
struct BossBegun {
	static constexpr const char *EVENT = "boss_begin";
	// One of FishKind.
	int32_t kind = 0;
	Config::Fish::Type fishType = Config::Fish::SMALL;
};

// The start of the animation of a caught boss.
struct CatchBegin {
	// One of FishKind, as the server also numbers the fish of the tables.
	int32_t kind = 0;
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
