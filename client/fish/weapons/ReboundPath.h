#pragma once

#include "engine/core/Vec.h"

namespace Rivu {
// The path of drills and beams, straight from edge to edge. Points are in UI units.
class ReboundPath {
public:
	// Begins the leg to the first edge. Speeds are in design units per second. What is large turns back `newInset` before the edge.
	void Start(Vec2 at, Vec2 direction, float speed, float newInset = 0);
	// Turns back at the edge, or at both edges in a corner, and begins the leg to the next one.
	void Rebound(float speed);
	// From the next edge on, the path is neither flat nor steep, so that it soon crosses the middle of the table.
	void LimitSlope();

	bool HasArrived() const;
	Vec2 Pos() const { return prevPoint + (nextPoint - prevPoint) * LegFraction(); }
	// The ends of the current leg, and its direction with length 1.
	Vec2 From() const { return prevPoint; }
	Vec2 To() const { return nextPoint; }
	Vec2 Direction() const { return heading; }
	// Rotation of a sprite that points up.
	float Angle() const { return heading.Angle() - 90; }

private:
	void GoToNextEdge(float speed);
	// Progress on the current leg, from 0 to 1.
	float LegFraction() const;

	// The current leg.
	Vec2 prevPoint, nextPoint;
	// Has length 1.
	Vec2 heading;
	double legStartTime = 0, legEndTime = 0;
	float inset = 0;
};
}
