#pragma once

#include "client/core/SkillId.h"
#include "engine/core/Texts.h"

namespace Rivu {
// Tells the player why the server has refused a skill, and enables its button again; without a `skillId` all of them. Refusals of other
// seats are none of the player's business.
void ReportSkillRefusal(int seatId, SkillId::Id skillId, const Text &why);
}
