#pragma once

#include "engine/ui/Label.h"

// The dark rim round what is the player's own: gold stands out on golden bosses, too.
namespace Rivu::OwnRim {
inline constexpr Color DARK_PLUM{0.2f, 0.03f, 0.17f, 1};

inline void AddTo(Ref<LabelBase> sum)
{
	constexpr float WIDTH_RATIO = 0.13f;
	sum->outline = sum->fontSize * WIDTH_RATIO;
	sum->drop = sum->outline;
	sum->outlineColor = DARK_PLUM;
}
}
