#pragma once

#include "Vec.h"

namespace Rivu {
// Straight on to the edge of the screen, and back from there: how drills and beams go. Points are those of the screen.
struct ReboundPath {
	void Start(Vec2 at, Vec2 dir);
	// From the point where it is now to the edge, at a speed in the design's units a second.
	void MoveToEdgePoint(float speed);
	// Turned back at the edge, or at both in a corner.
	void Rebound();

	bool HasArrived() const;
	// Of the way to the edge.
	float Part() const;
	Vec2 At() const { return prevPoint + (nextPoint - prevPoint) * Part(); }
	// Of a picture that looks up.
	float Angle() const { return moveDir.Angle() - 90; }

	Vec2 prevPoint, nextPoint, moveDir;
	double prevCollideTime = 0, nextCollideTime = 0;
};
}
