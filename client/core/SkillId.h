#pragma once

namespace Rivu {
// The skills of a seat, with the ids used by server and tables: first those of the bag, then the weapons of crabs and the Golden Palm.
struct SkillId {
	enum Id : int {
		NONE = 0,
		LOCK = 5101,
		FREEZE = 5102,
		SUMMON = 5103,
		FURY = 5104,
		LASER1 = 5106,
		LASER2 = 5107,
		LASER3 = 5108,
		LASER4 = 5109,
		NBOMB = 5110,
		SUPER_NBOMB = 5111,
		UNION_HORN = 5112,
		DRILL = 5115,
		SBOMB = 5116,
		HAMMER = 5117,
		SUPER_DRILL = 5118,
		SUPER_SBOMB = 5119,
		SUPER_HAMMER = 5120,
		PALM = 5121
	};

	static constexpr bool IsLaser(Id skillId) { return skillId >= LASER1 && skillId <= LASER4; }
	static constexpr bool IsDrill(Id skillId) { return skillId == DRILL || skillId == SUPER_DRILL; }
	// 1 to 4, as texts and pictures count them.
	static constexpr int LaserNumber(Id skillId) { return skillId - LASER1 + 1; }
};
}
