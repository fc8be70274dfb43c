#pragma once

#include "Vec.h"

namespace Rivu {
// The path of drills and beams, straight from edge to edge. Points are in screen coordinates.
struct ReboundPath {
	void Start(Vec2 at, Vec2 dir);
	// Moves from the current point to the next edge. `speed` is in design units per second.
	void MoveToEdgePoint(float speed);
	// Turns back at the edge, or at both edges in a corner.
	void Rebound();

	bool HasArrived() const;
	// Progress on the current leg, from 0 to 1.
	float PathFraction() const;
	Vec2 Pos() const { return prevPoint + (nextPoint - prevPoint) * PathFraction(); }
	// Rotation of a sprite that points up.
	float Angle() const { return moveDir.Angle() - 90; }

	Vec2 prevPoint, nextPoint, moveDir;
	double prevCollideTime = 0, nextCollideTime = 0;
};
}
