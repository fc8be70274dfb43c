/*
 * Turns the real clock into a point that runs along straight legs between the table's edges. Start
 * lays the first leg; once HasArrived holds, Rebound turns the heading and lays the next.
 * LimitSlope changes only the heading, so the current leg still ends where it was going.
 */
#include "ReboundPath.h"

#include "client/fish/table/Position.h"
#include "engine/scene/Time.h"

using namespace std;

namespace Rivu {
void ReboundPath::Start(Vec2 at, Vec2 direction, float speed, float newInset)
{
	inset = newInset;
	nextPoint = at;
	heading = direction.Unit();
	legEndTime = Time::RealTime();
	GoToNextEdge(speed);
}

void ReboundPath::Rebound(float speed)
{
	const Vec2 half = Position::SizeUI() * 0.5f - Vec2{inset, inset};
	// The sign comes from the side, not from a flip, so a heading that already points inwards
	// stays.
	if(half.x - abs(nextPoint.x) < 1)
		heading.x = nextPoint.x > 0 ? -abs(heading.x) : abs(heading.x);
	if(half.y - abs(nextPoint.y) < 1)
		heading.y = nextPoint.y > 0 ? -abs(heading.y) : abs(heading.y);
	GoToNextEdge(speed);
}

void ReboundPath::LimitSlope()
{
	// Of the direction's parts across and upwards.
	constexpr float MIN_PART = 0.5f, MAX_PART = 0.865f;
	// What a flat path gets upwards.
	constexpr float STEEPER_PART = 0.7f;
	// Keeps each sign: (0.98, -0.2) becomes (0.865, -0.7), then about (0.78, -0.63) at length 1.
	auto limit = [&](float part, float ifTooSmall) { return copysign(abs(part) < MIN_PART ? ifTooSmall : min(abs(part), MAX_PART), part); };
	heading = Vec2{limit(heading.x, MIN_PART), limit(heading.y, STEEPER_PART)}.Unit();
}

bool ReboundPath::HasArrived() const { return Time::RealTime() >= legEndTime; }

void ReboundPath::GoToNextEdge(float speed)
{
	constexpr double MIN_SECONDS = 0.005;
	prevPoint = nextPoint;
	nextPoint = Position::View2UI(Position::GetCollisionEdgePosView(Position::UI2View(prevPoint), heading,
		Position::UI2View({inset, 0}).x));
	// Counts from when the last leg was due to end, not from now, so late frames don't delay the
	// path.
	legStartTime = legEndTime;
	// Even the shortest leg takes some time, or the path would never leave a corner.
	const float distance = Position::View2Design(Position::UI2View(nextPoint - prevPoint)).Length();
	legEndTime += max(double(distance / speed), MIN_SECONDS);
}

float ReboundPath::LegFraction() const { return float(clamp((Time::RealTime() - legStartTime) / (legEndTime - legStartTime), 0., 1.)); }
}
