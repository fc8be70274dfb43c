/*
 * Derives a node's x and y world angles from game time each frame, through a smoothed repeating
 * curve.
 */
#include "SwimAnimation.h"

#include "View.h"

using namespace std;

namespace Rivu {
float SwimAnimation::CurveAt(double rounds) const
{
	// 0.5 becomes a sway of zero in OnFrame.
	if(!swimCurve.Size())
		return 0.5f;
	// With 0, 1, 0, rounds of 1.25 give 0.5: halfway between the first two values.
	double at = (rounds - floor(rounds)) * (swimCurve.Size() - 1);
	int before = int(at);
	float part = float(at - before), from = swimCurve.At(before), to = swimCurve.At(min(before + 1, swimCurve.Size() - 1));
	return from + (to - from) * part * part * (3 - 2 * part);
}

void SwimAnimation::OnFrame()
{
	double now = Time::GameTime();
	auto sway = [&](float angle, float speed) { return (2 * CurveAt(now * speed) - 1) * angle; };
	node->SetWorldEuler({sway(swimAngle.x, swimSpeed.x), sway(swimAngle.y, swimSpeed.y), node->WorldEuler().z});
}

REFLECT(SwimAnimation, Component) { FIELDS(swimAngle, swimSpeed, swimCurve); }
}
