#pragma once

#include "engine/core/SharedList.h"
#include "engine/core/Vec.h"

namespace Rivu {
// Geometry in the plane of the table. Angles are in radians, counterclockwise.
class TableGeometry {
public:
	static void Clamp(Vec2 &v, Vec2 min, Vec2 max);
	static float DistanceSquared(Vec2 a, Vec2 b);
	static void Rotate(Vec2 &v, Vec2 centre, float angle);
	// The crossing of the segments AB and CD, ends included.
	static bool GetIntersectPoint(Vec2 a, Vec2 b, Vec2 c, Vec2 d, Vec2 &point);
	// The point where the way from A to B, in the direction `direction`, enters a circle.
	static bool GetIntersectPoint(Vec2 a, Vec2 b, Vec2 direction, Vec2 center, float radius, Vec2 &point);
	// Appends this many points of the curve, and its end.
	static void GetCubicBezierVertices(Vec3 origin, Vec2 control1, Vec2 control2, Vec3 destination, int segments, SharedList<Vec3> path);
};
}
