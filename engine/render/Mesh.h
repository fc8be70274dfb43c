#pragma once

#include "DrawList.h"

namespace Engine {
// Bodies for simple models: dice, coins, pearls. They become triangles of the one draw list, so they
// stand between windows like any picture, and need no depth on the graphics card.
struct Mesh : Shared {
	struct Vertex {
		Vec3 position, normal;
		Vec2 uv;
	};

	// The triangles of each surface, three vertices each.
	std::vector<std::vector<Vertex>> surfaces;

	// The lowest and the highest coordinates of its vertices.
	std::pair<Vec3, Vec3> Bounds() const;

	// "cube", "die" (a cube with round edges), "plane" (10 x 10, visible from above), "ball" or "coin"; none for an unknown name.
	static Obj<Mesh> ByName(const Text &name);
};
}
