/*
 * Tests whether a point lies within a margin of a box or a circle, in the coordinates of the
 * node's parent.
 */
#include "FishCollider.h"

using namespace std;

namespace Rivu {
bool FishColliderBox::CheckCollision(Vec2 pt, float width) const
{
	Vec2 off = Vec2{pt.x - node->localPos.x, pt.y - node->localPos.y}.Turned(-node->localEuler.z);
	// Turned back, a 4 by 2 box with the point at (5, 1) leaves gaps of 3 and 0: a hit from width
	// 3 on.
	return hypot(max(abs(off.x) - size.x / 2, 0.f), max(abs(off.y) - size.y / 2, 0.f)) <= width;
}
float FishColliderBox::Reach() const { return hypot(node->localPos.x, node->localPos.y) + size.Length() / 2; }

bool FishColliderCircle::CheckCollision(Vec2 pt, float width) const { return hypot(pt.x - node->localPos.x, pt.y - node->localPos.y) <= radius + width; }
float FishColliderCircle::Reach() const { return hypot(node->localPos.x, node->localPos.y) + radius; }

REFLECT(FishCollider, Component) {}
REFLECT(FishColliderBox, FishCollider) { FIELDS(size); }
REFLECT(FishColliderCircle, FishCollider) { FIELDS(radius); }
}
