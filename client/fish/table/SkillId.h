#pragma once

#include "Texts.h"

namespace Rivu {
// The skills of a seat, by the numbers that they have everywhere.
struct SkillId {
	enum { LOCK = 5101, FREEZE, SUMMON, FURY, LASER1 = 5106, LASER2, LASER3, LASER4, NBOMB, SUPER_NBOMB, UNION_HORN };
	static bool IsLaser(int skillId) { return skillId >= LASER1 && skillId <= LASER4; }

	// Of the own player only: he is told why, by the key of a text, and "skill_refused" gives him his button back. 0 is any skill.
	static void Refuse(int skillId, int seatId, const Text &why);
};
}
