// Bodies for simple models: dice, coins, pearls. They become triangles of the one draw list, so they
// stand between windows like any picture, and need no depth on the graphics card.
#pragma once

#include "DrawList.h"

namespace Engine {
struct Mesh : Shared {
	struct Point {
		Vec3 at, normal;
		Vec2 uv;
	};

	// The triangles of each surface, three points each.
	std::vector<std::vector<Point>> subMeshes;

	// The least and the largest of its points.
	std::pair<Vec3, Vec3> Bounds() const;

	// "cube", "plane" (10 x 10, visible from above), "ball" or "coin"; none for an unknown name.
	static Obj<Mesh> ByName(const Text &name);
};
}
