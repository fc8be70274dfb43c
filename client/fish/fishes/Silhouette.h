#pragma once

#include "engine/core/Text.h"
#include "engine/core/Vec.h"

namespace Engine {
struct Pixels;
}

namespace Rivu {
// The opaque area of a picture, and the distance of every other point from it. Points go from the upper left corner to
// (1, 1), distances are relative to the width.
class Silhouette {
public:
	// Created on first use. A picture that is missing or not loaded yet counts as a full square.
	static const Silhouette &ForSprite(const Text &sprite);

	float Distance(Vec2 point) const;
	// The largest distance of the area from the picture's middle.
	float Radius() const { return radius; }

private:
	// The picture is divided into so many columns, and as many rows.
	static constexpr int GRID_SIZE = 32;
	static constexpr int CELL_COUNT = GRID_SIZE * GRID_SIZE;

	explicit Silhouette(const Pixels &picture);

	// The distance of each cell from the opaque area.
	std::array<float, CELL_COUNT> distances{};
	float radius = 0;
};
}
