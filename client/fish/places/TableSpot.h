#pragma once

#include "engine/scene/Node.h"

namespace Rivu {
// Of the screen, or of a boss.
enum class Side { LEFT, RIGHT };

// A rectangle of the screen that a panel, a boss or a picture takes on the table.
struct TableSpot {
	Ref<Node> owner = nullptr;
	Vec2 at = {}, size = {};

	// The overlap with that rectangle.
	float CoveredArea(Vec2 other, Vec2 otherSize) const
	{
		auto overlap = [&](float Vec2::*axis) {
			return std::clamp((size.*axis + otherSize.*axis) / 2 - std::abs(at.*axis - other.*axis), 0.f,
				std::min(size.*axis, otherSize.*axis));
		};
		return overlap(&Vec2::x) * overlap(&Vec2::y);
	}
};
}
