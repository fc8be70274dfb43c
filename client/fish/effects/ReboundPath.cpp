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
	// Otherwise the path would never leave a corner.
	const float distance = Position::View2Design(Position::UI2View(nextPoint - prevPoint)).Length();
	nextCollideTime += max(double(distance / speed), MIN_SECONDS);
}

void ReboundPath::Rebound()
{
	Vec2 half = Position::SizeUI() * 0.5f;
	if(half.x - abs(nextPoint.x) < 1)
		moveDir.x = nextPoint.x > 0 ? -abs(moveDir.x) : abs(moveDir.x);
	if(half.y - abs(nextPoint.y) < 1)
		moveDir.y = nextPoint.y > 0 ? -abs(moveDir.y) : abs(moveDir.y);
}

bool ReboundPath::HasArrived() const { return Time::RealTime() >= nextCollideTime; }

float ReboundPath::PathFraction() const
{
	return float(clamp((Time::RealTime() - prevCollideTime) / (nextCollideTime - prevCollideTime), 0., 1.));
}
}
