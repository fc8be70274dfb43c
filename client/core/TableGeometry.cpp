/*
 * Computes on plain values and keeps no state. The circle test builds on the segment test: it
 * replaces the circle by its diameter across the direction, then steps back from the crossing to
 * the rim.
 */
#include "TableGeometry.h"

using namespace std;

namespace Rivu {
void TableGeometry::Clamp(Vec2 &v, Vec2 min, Vec2 max)
{
	v = {std::min(std::max(v.x, min.x), max.x), std::min(std::max(v.y, min.y), max.y)};
}

float TableGeometry::DistanceSquared(Vec2 a, Vec2 b)
{
	Vec2 distance = a - b;
	return distance.x * distance.x + distance.y * distance.y;
}

void TableGeometry::Rotate(Vec2 &v, Vec2 centre, float angle)
{
	Vec2 offset = v - centre;
	float c = cos(angle);
	float s = sin(angle);
	v = {centre.x + c * offset.x - s * offset.y, centre.y + s * offset.x + c * offset.y};
}

bool TableGeometry::GetIntersectPoint(Vec2 a, Vec2 b, Vec2 c, Vec2 d, Vec2 &point)
{
	Vec2 ab = b - a, cd = d - c, ca = a - c;
	float determinant = ab.x * cd.y - ab.y * cd.x;
	// Parallel segments count as not crossing, even when they overlap, and `point` stays as it
	// was.
	if(determinant == 0)
		return false;
	float u = (ab.x * ca.y - ab.y * ca.x) / determinant;
	float t = (ca.y * cd.x - ca.x * cd.y) / determinant;
	// Negated as a whole, so that NaN counts as no crossing.
	if(!(u >= 0 && u <= 1 && t >= 0 && t <= 1))
		return false;
	point = a + ab * t;
	return true;
}

bool TableGeometry::GetIntersectPoint(Vec2 a, Vec2 b, Vec2 direction, Vec2 center, float radius, Vec2 &point)
{
	Vec2 across = Vec2{direction.y, -direction.x} * radius;
	Vec2 crossing;
	if(!GetIntersectPoint(a, b, center + across, center - across, crossing))
		return false;
	// `direction` has to have length 1. With radius 5 and a crossing 3 from the centre, the rim is
	// 4 back. The max keeps rounding from putting a negative number under the root.
	point = crossing - direction * sqrt(max(radius * radius - DistanceSquared(center, crossing), 0.f));
	return true;
}

void TableGeometry::GetCubicBezierVertices(Vec3 origin, Vec2 control1, Vec2 control2, Vec3 destination, int segments, SharedList<Vec3> path)
{
	float step = 1 / float(segments);
	float t = 0;
	for(int i = 0; i < segments; ++i, t += step) {
		float s = 1 - t;
		float a = s * s * s;
		float b = 3 * s * s * t;
		float c = 3 * s * t * t;
		float d = t * t * t;

		path.Add({a * origin.x + b * control1.x + c * control2.x + d * destination.x,
			a * origin.y + b * control1.y + c * control2.y + d * destination.y,
			origin.z + (destination.z - origin.z) * (float(i) / float(segments))});
	}
	// The loop ends one step before the destination, so 4 segments append 5 points.
	path.Add(destination);
}
}
