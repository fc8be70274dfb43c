#pragma once

#include "client/core/GameRules.h"
#include "engine/core/JsonFields.h"

namespace Rivu {
// The player's standing as a VIP, which grows with the points of each purchase.
struct VipInfo {
	int level = 0;
	Text name;
	// All points, and those of them that count for this level.
	int exp = 0, expCurrent = 0;
	// The next level comes when `exp` reaches this number.
	int expNext = 0;

	bool IsHighest() const { return level >= GameRules::HIGHEST_VIP; }
	int PointsToNext() const { return std::max(expNext - exp, 0); }
	// The part of the way to the next level, from 0 to 1.
	float NextFraction() const { return expNext > 0 ? float(exp) / float(expNext) : 0; }
	void Read(const Json &in) { READ(in, level, name, exp, expCurrent, expNext); }
};

// A card that brings a gift each day, for a week or a month.
struct MemberInfo {
	bool isMember = false;
	int remainDays = 0;
	// Whether today's gift waits.
	bool canCheckin = false;
	bool isDiscount = false;
	void Read(const Json &in) { READ(in, isMember, remainDays, canCheckin, isDiscount); }
};
}
