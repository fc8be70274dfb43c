#pragma once

#include "SkillId.h"

namespace Rivu {
// Servers number all that catches fish: first the cannons, then the special weapons.
struct WeaponId {
	enum { LASER1 = 2201, LASER2 = 2202, LASER3 = 2203, LASER4 = 2204, NBOMB = 2205, SUPPERNBOMB = 2206 };

	static constexpr bool IsCannon(int weaponId) { return weaponId < LASER1; }
	// The weapon of a skill from SkillId::LASER1 to LASER4.
	static constexpr int OfLaser(SkillId::Id skillId) { return LASER1 + (skillId - SkillId::LASER1); }
};
}
