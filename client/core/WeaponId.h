#pragma once

#include "SkillId.h"

namespace Rivu {
// Servers number all that catches fish: first the cannons, then the special weapons.
struct WeaponId {
	enum { LASER1 = 2201, LASER2, LASER3, LASER4, NBOMB, SUPPERNBOMB };

	static constexpr bool IsCannon(int weaponId) { return weaponId < LASER1; }
	// The weapon of a skill from SkillId::LASER1 to LASER4.
	static constexpr int OfLaser(int skillId) { return LASER1 + skillId - SkillId::LASER1; }
};
}
