#pragma once

#include "Node.h"

namespace Rivu {
// A rectangle of the screen that a panel, a boss or a picture takes on the table.
struct TableSpot {
	Ref<Node> owner = nullptr;
	Vec2 at = {}, size = {};

	// The overlap with that rectangle.
	float CoveredArea(Vec2 other, Vec2 otherSize) const
	{
		auto along = [&](float Vec2::*way) {
			return std::clamp((size.*way + otherSize.*way) / 2 - std::abs(at.*way - other.*way), 0.f, std::min(size.*way, otherSize.*way));
		};
		return along(&Vec2::x) * along(&Vec2::y);
	}
};
}
