#pragma once

namespace Rivu {
// The skills of a seat, with the ids used by server and tables: first those of the bag, then the weapons of crabs and the Golden Palm.
struct SkillId {
	enum {
		LOCK = 5101,
		FREEZE,
		SUMMON,
		FURY,
		LASER1 = 5106,
		LASER2,
		LASER3,
		LASER4,
		NBOMB,
		SUPER_NBOMB,
		UNION_HORN,
		DRILL = 5115,
		SBOMB,
		HAMMER,
		SUPER_DRILL,
		SUPER_SBOMB,
		SUPER_HAMMER,
		PALM
	};

	static constexpr bool IsLaser(int skillId) { return skillId >= LASER1 && skillId <= LASER4; }
	static constexpr bool IsDrill(int skillId) { return skillId == DRILL || skillId == SUPER_DRILL; }
	// 1 to 4, as texts and pictures count them.
	static constexpr int LaserNumber(int skillId) { return skillId - LASER1 + 1; }
};
}
