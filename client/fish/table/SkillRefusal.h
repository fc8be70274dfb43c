#pragma once

#include "Texts.h"

namespace Rivu {
// Tells the player why the server has refused a skill.
struct SkillRefusal {
	// For the player's own seat: shows the reason, and triggers "skill_refused" to enable the button again. `skillId` 0 means any.
	static void ShowReason(int skillId, int seatId, const Text &why);
};
}
