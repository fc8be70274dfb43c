#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// The server has refused a skill.
struct SkillRefusal {
	// For the player's own seat: shows the reason, and triggers "skill_refused" to enable the button again. An answer that names no skill
	// has 0, and enables all buttons.
	static void Handle(int seatId, int skillId, const Text &why);
};
}
