/*
 * Fills the weapon messages from JSON, where some keys differ from the members' names. A position
 * that is not finite ends the reading with a ParseError.
 */
#include "SpecialWeaponMessages.h"

using namespace std;

namespace Rivu {
void AimPoint::ReadLoc(const Json &in)
{
	Json place = in.At("loc");
	x = place.At(0).As<float>();
	y = place.At(1).As<float>();
	if(!isfinite(x) || !isfinite(y))
		throw ParseError("no place on the table");
}

// Each field is a list whose first number counts.
void DragonPlate::Read(const Json &in)
{
	WeaponGet::Read(in);
	Json rows = in.At("score_list");
	for(int i = 0; i < FIELDS; ++i)
		scores[i] = rows.At(i).At(0).As<int64_t>();
	READ(in, gain);
	ReadMember(in, "choice_index", index);
}

void SbombLoc::Read(const Json &in)
{
	// Emptied first, so that a second reading doesn't add to the first.
	locs = {};
	for(const Json &place : in.At("locs").Items())
		locs.Add(place.As<int>());
}

void DrillFire::Read(const Json &in)
{
	READ(in, userId, seatId);
	// Read before the position, because it decides whether one is looked for.
	ReadReason(in, reason);
	ReadMember(in, "drill_fishId", drillFishId);
	// A refusal has no position.
	if(!reason)
		ReadLoc(in);
}

void DrillHit::Read(const Json &in)
{
	READ(in, userId, seatId, isCatched);
	READ_REQUIRED(in, gain);
	ReadMember(in, "fId", fishId);
	ReadMember(in, "leftEnergy", leftEnegy);
	ReadMember(in, "wpId", weaponId);
	ReadMember(in, "drill_fishId", drillFishId);
}
}
