/*
 * Moves a point along straight legs between the screen's edges, by the clock alone. Call Start,
 * then MoveToEdgePoint; at each arrival call Rebound, and MoveToEdgePoint again.
 */
#include "ReboundPath.h"

#include "Position.h"
#include "Time.h"

using namespace std;

namespace Rivu {
void ReboundPath::Start(Vec2 at, Vec2 dir)
{
	nextPoint = at;
	moveDir = dir.Unit();
	nextCollideTime = Time::RealTime();
}

void ReboundPath::MoveToEdgePoint(float speed)
{
	constexpr double MIN_SECONDS = 0.005;
	prevPoint = nextPoint;
	nextPoint = Position::View2UI(Position::GetCollisionEdgePosView(Position::UI2View(prevPoint), moveDir));
	prevCollideTime = nextCollideTime;
	// Even the shortest leg takes some time, or the path would never leave a corner.
	const float distance = Position::View2Design(Position::UI2View(nextPoint - prevPoint)).Length();
	// Counted from the planned arrival, so a late frame does not delay later legs. The minimum
	// also keeps PathFraction from dividing by zero.
	nextCollideTime += max(double(distance / speed), MIN_SECONDS);
}

void ReboundPath::Rebound()
{
	const Vec2 half = Position::SizeUI() * 0.5f;
	// Less than one unit from an edge counts as there. The sign is set, not flipped, so a second
	// call changes nothing.
	if(half.x - abs(nextPoint.x) < 1)
		moveDir.x = nextPoint.x > 0 ? -abs(moveDir.x) : abs(moveDir.x);
	if(half.y - abs(nextPoint.y) < 1)
		moveDir.y = nextPoint.y > 0 ? -abs(moveDir.y) : abs(moveDir.y);
}

void ReboundPath::LimitSlope()
{
	constexpr float MIN_SLOPE = 0.5f, MAX_SLOPE = 0.865f;
	// A flat path becomes this steep.
	constexpr float STEEPER_SLOPE = 0.7f;
	// Signs stay: {0.3, -0.95} becomes {0.5, -0.865}.
	auto limit = [&](float slope, float ifTooSmall) {
		return copysign(abs(slope) < MIN_SLOPE ? ifTooSmall : min(abs(slope), MAX_SLOPE), slope);
	};
	moveDir = {limit(moveDir.x, MIN_SLOPE), limit(moveDir.y, STEEPER_SLOPE)};
}

bool ReboundPath::HasArrived() const { return Time::RealTime() >= nextCollideTime; }

float ReboundPath::PathFraction() const
{
	return float(clamp((Time::RealTime() - prevCollideTime) / (nextCollideTime - prevCollideTime), 0., 1.));
}
}
