#pragma once

#include "Vec.h"

namespace Engine { struct Pixels; }

namespace Rivu {
// Where a picture covers what lies behind it, and how far every other point is from there. Points count from its upper
// left corner to (1, 1), distances in its width.
class Silhouette {
public:
	// Made when it is first asked for. All of the square for a picture that is not there, or not yet.
	static const Silhouette &Of(const Text &sprite);

	float Distance(Vec2 pt) const;
	// How far from the picture's middle it reaches.
	float Reach() const { return reach; }

private:
	static constexpr int CELLS = 32;
	explicit Silhouette(const Pixels &picture);

	std::array<float, size_t(CELLS * CELLS)> distances{};
	float reach = 0;
};
}
