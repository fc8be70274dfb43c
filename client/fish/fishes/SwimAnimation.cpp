/*
 * Swings a model around its x and y axes along a repeating curve of game time, and leaves its z
 * angle as it is.
 */
#include "SwimAnimation.h"

#include "client/View.h"
#include "engine/core/Maths.h"

using namespace std;

namespace Rivu {
void SwimAnimation::OnFrame()
{
	const double now = Time::GameTime();
	// Maps 0 to 1 onto both sides: a curve value of 0.75 with 10 degrees gives 5.
	auto sway = [&](float angle, float speed) { return (2 * CurveAt(now * speed) - 1) * angle; };
	node->SetWorldEuler({sway(swimAngle.x, swimSpeed.x), sway(swimAngle.y, swimSpeed.y), node->WorldEuler().z});
}

float SwimAnimation::CurveAt(double rounds) const
{
	// The middle value, which means no sway.
	if(swimCurve.IsEmpty())
		return 0.5f;
	// With the curve {0, 1, 0}, 2.25 rounds give position 0.5, halfway between the first two
	// values.
	const double position = (rounds - floor(rounds)) * (swimCurve.Size() - 1);
	const int index = int(position);
	const float from = swimCurve.At(index);
	const float to = swimCurve.At(min(index + 1, swimCurve.Size() - 1));
	const float fraction = float(position - index);
	return from + (to - from) * SmoothStep(fraction);
}

REFLECT(SwimAnimation, Component) { FIELDS(swimAngle, swimSpeed, swimCurve); }
}
