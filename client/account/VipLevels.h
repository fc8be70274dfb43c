#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// What each VIP level brings, for the windows of both games. The player's own level stands in Me.
struct VipLevels {
	// A line for each benefit. The first one is the cannon's skin.
	static std::vector<Text> Benefits(int level);
	// The benefits without the skin, beside a picture of the cannon.
	static std::vector<Text> BenefitsBesideCannon(int level);
	// The name of the level's cannon.
	static Text CannonName(int level);
};
}
