// Lasers, bombs, and the weapons that special fish bring: from the grant to the last burst. What they catch is told in TableEvents.h.
// A `holdId` names the gain in Wallet, until the show has brought it.
#pragma once

#include "client/core/Raise.h"
#include "client/core/SkillId.h"
#include "engine/core/SharedList.h"
#include "engine/core/Vec.h"

namespace Rivu {
struct LaserReady {
	static constexpr const char *EVENT = "laser_begin";
	int seatId = 0;
	SkillId::Id skillId = SkillId::NONE;
};

struct LaserFired {
	static constexpr const char *EVENT = "laser_fire";
	int seatId = 0;
	// The aim on the screen.
	Vec2 aim;
	// 0 for the lasers of other seats.
	SkillId::Id skillId = SkillId::NONE;
};

struct LaserEnded {
	static constexpr const char *EVENT = "laser_end";
	int seatId = 0;
	int64_t gain = 0;
};

struct RobotLaserHit {
	static constexpr const char *EVENT = "EVT_ROBOT_LASER_HIT_FISH";
	SkillId::Id skillId = SkillId::NONE;
	int fishId = 0, seatId = 0;
};

struct NbombReady {
	static constexpr const char *EVENT = "nbomb_begin";
	int seatId = 0;
	SkillId::Id skillId = SkillId::NONE;
	int reason = 0;
	bool isPaidInDiamonds = false;
};

struct NbombFired {
	static constexpr const char *EVENT = "nbomb_fire";
	int seatId = 0;
	// The aim as a part of the table's size.
	Vec2 aim;
};

struct NbombBurst {
	static constexpr const char *EVENT = "nbomb_explode";
	int seatId = 0;
	int64_t gain = 0;
	int holdId = 0;
};

struct HammerBurst {
	static constexpr const char *EVENT = "hammer_burst";
	int seatId = 0;
	int64_t gain = 0;
	int holdId = 0;
};

struct DrillFired {
	static constexpr const char *EVENT = "drill_fire";
	int seatId = 0;
	// The aim on the screen.
	Vec2 aim;
	int drillFishId = 0;
};

struct FishDrilled {
	static constexpr const char *EVENT = "drill_hit";
	int fishId = 0;
	// 1 for a catch, as the server writes it.
	int isCaught = 0;
};

struct DrillEnded {
	static constexpr const char *EVENT = "drill_over";
	int seatId = 0, drillFishId = 0;
};

struct DrillRefused {
	static constexpr const char *EVENT = "evt_drill_refused";
	int seatId = 0, drillFishId = 0;
};

struct DrillBurst {
	static constexpr const char *EVENT = "drill_explode";
	int seatId = 0;
	Vec2 at;
	SharedList<int> fishIds;
	int64_t gain = 0;
	int drillFishId = 0, holdId = 0;
};

struct BombBurst {
	static constexpr const char *EVENT = "sbomb_burst";
	int seatId = 0;
	// The quarter of the table to which the crab jumps next. 0 after the last burst.
	int nextQuarter = 0;
	int64_t gain = 0;
	int holdId = 0;
};

struct PalmBurst {
	static constexpr const char *EVENT = "rulaishenzhang_burst";
	SharedList<int> fishIds;
	int seatId = 0;
	int64_t gain = 0;
	int weaponId = 0;
	// What each of the fish pays, in their order.
	SharedList<int64_t> coins;
};
}
