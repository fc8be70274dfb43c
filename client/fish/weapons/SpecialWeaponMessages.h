// The server's messages about lasers, bombs, and the weapons that special fish bring. A `reason` other than 0 is a refusal. `dmd` are
// diamonds, and `fId` is the number of a fish at the table.
#pragma once

#include "client/core/SkillId.h"
#include "client/fish/fishes/CatchWins.h"
#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// A position in the server's coordinates: fractions of the table from its centre, as seats 1 and 2 see it.
struct AimPoint {
	float x = 0, y = 0;
	void ReadLoc(const Json &in);
};

struct LaserUse {
	int reason = 0, seatId = 0;
	SkillId::Id skillId = SkillId::NONE;
	// Reason of a refusal.
	Text str;

	void Read(const Json &in)
	{
		READ(in, seatId, skillId);
		ReadReason(in, reason);
		ReadMember(in, "msg_key", str);
	}
};
using MsgLaserUse = Result<LaserUse>;

struct LaserShot : AimPoint {
	int seatId = 0;

	void Read(const Json &in)
	{
		READ(in, seatId);
		ReadLoc(in);
	}
};
using MsgLaserShot = Result<LaserShot>;
using MsgNbombFire = Result<LaserShot>;

// What a hit has brought.
struct HitGain {
	int64_t chip = 0, dmd = 0, card = 0;
	void Read(const Json &in) { READ(in, chip, dmd, card); }
};

struct LaserHit {
	bool isCatched = false;
	int seatId = 0, fId = 0;
	HitGain gain;
	void Read(const Json &in) { READ(in, isCatched, seatId, fId, gain); }
};
using MsgLaserHit = Result<LaserHit>;

struct LaserEnd {
	int seatId = 0;
	int64_t win = 0;
	void Read(const Json &in) { READ(in, seatId, win); }
};
using MsgLaserEnd = Result<LaserEnd>;

struct NbombBegin {
	int reason = 0, seatId = 0;
	bool isUseDiamond = false;
	Text str;

	void Read(const Json &in)
	{
		READ(in, seatId);
		ReadReason(in, reason);
		ReadMember(in, "useDmd", isUseDiamond);
		ReadMember(in, "msg_key", str);
	}
};
using MsgNbombBegin = Result<NbombBegin>;

struct NbombExplode {
	int seatId = 0;
	int64_t win = 0;
	CatchWins catched;
	void Read(const Json &in) { READ(in, seatId, win, catched); }
};
using MsgNbombExplode = Result<NbombExplode>;

// A player has caught a fish that brings a weapon.
struct WeaponGet {
	int64_t userId = 0;
	int seatId = 0, fishId = 0;
	void Read(const Json &in) { READ(in, userId, seatId, fishId); }
};
using MsgDrillGet = Result<WeaponGet>;
using MsgHammerGet = Result<WeaponGet>;

struct SbombGet : WeaponGet {
	int burstTimes = 0;

	void Read(const Json &in)
	{
		WeaponGet::Read(in);
		READ(in, burstTimes);
	}
};
using MsgSbombGet = Result<SbombGet>;

struct RuLaiShenZhangStart : WeaponGet {
	int rounds = 0;
	int64_t chip = 0;

	void Read(const Json &in)
	{
		WeaponGet::Read(in);
		READ(in, rounds, chip);
	}
};
using MsgRuLaiShenZhangStart = Result<RuLaiShenZhangStart>;

struct DragonPlate : WeaponGet {
	static constexpr int FIELDS = 11;
	std::array<int64_t, FIELDS> scores{};
	int index = 0;
	int64_t gain = 0;
	void Read(const Json &in);
};
using MsgDragonPlate = Result<DragonPlate>;

// The weapon has exploded. The show counts up to `gain`; the player gets the coins of the caught fish.
struct WeaponBlast {
	int64_t userId = 0, gain = 0;
	int seatId = 0, weaponId = 0;
	CatchWins catchedFids;

	void Read(const Json &in)
	{
		READ(in, userId, seatId, gain);
		ReadMember(in, "wpId", weaponId);
		READ_REQUIRED(in, catchedFids);
	}
};
using MsgHammerFire = Result<WeaponBlast>;
using MsgRuLaiShenZhangFire = Result<WeaponBlast>;

struct SbombBurst {
	int64_t userId = 0;
	// `loc` is the quarter of the table where the next burst comes.
	int seatId = 0, loc = 0, weaponId = 0;
	HitGain gain;
	CatchWins catchedFids;

	void Read(const Json &in)
	{
		READ(in, userId, seatId, loc, gain);
		ReadMember(in, "wpId", weaponId);
		READ_REQUIRED(in, catchedFids);
	}
};
using MsgSbombBurst = Result<SbombBurst>;

// The places where a crab bomb will burst.
struct SbombLoc {
	SharedList<int> locs;
	void Read(const Json &in);
};
using MsgSbombLoc = Result<SbombLoc>;

struct DrillFire : AimPoint {
	int64_t userId = 0;
	int reason = 0, seatId = 0, drillFishId = 0;
	void Read(const Json &in);
};
using MsgDrillFire = Result<DrillFire>;

struct DrillHit {
	int64_t userId = 0;
	int seatId = 0, weaponId = 0;
	// The fish that was hit.
	int fishId = 0;
	// The fish that has brought the drill.
	int drillFishId = 0;
	bool isCatched = false;
	int leftEnegy = 0;
	HitGain gain;
	void Read(const Json &in);
};
using MsgDrillHit = Result<DrillHit>;

struct DrillOver {
	int64_t userId = 0;
	int seatId = 0, drillFishId = 0;

	void Read(const Json &in)
	{
		READ(in, userId, seatId);
		ReadMember(in, "drill_fishId", drillFishId);
	}
};
using MsgDrillOver = Result<DrillOver>;

struct DrillExplode : WeaponBlast, AimPoint {
	int drillFishId = 0;

	void Read(const Json &in)
	{
		WeaponBlast::Read(in);
		ReadLoc(in);
		ReadMember(in, "drill_fishId", drillFishId);
	}
};
using MsgDrillExplode = Result<DrillExplode>;
}
