#pragma once

#include "Texts.h"

namespace Rivu {
struct SkillRefusal {
	// The own player is told why, by the key of a text, and "skill_refused" gives him his button back. 0 is any skill.
	static void Tell(int skillId, int seatId, const Text &why);
};
}
