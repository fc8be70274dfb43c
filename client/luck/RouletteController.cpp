/*
 * Lets the base class turn the wheel, bends the pointer whenever the edge of a segment passes, and
 * swings it back a little in each frame.
 */
#include "RouletteController.h"

#include "client/sound/SlotsAudio.h"

using namespace std;

namespace Rivu {
void RouletteController::OnFrame()
{
	constexpr float MIN_PUSH_ANGLE = 8, MAX_POINTER_ANGLE = 32;
	// How much further a faster wheel bends the pointer.
	constexpr float PUSH_BY_SPEED = 20;
	// How fast the pointer swings back, in degrees a second.
	constexpr float RETURN_SPEED = 260;

	const float lastAngle = RotateTemplate->localEuler.z;
	SlotsRotateController::OnFrame();
	const float turned = fmod(lastAngle - RotateTemplate->localEuler.z + 360, 360.f);
	auto segmentAt = [](float angle) { return floor(angle / angleInterval + 0.5f); };
	pointerAngle = max(0.f, pointerAngle - RETURN_SPEED * Time::StepTime());

	// Subtracting `turned`, instead of taking the new angle, avoids a false push at the wrap: from
	// 5 to 350 degrees `turned` is 15 and the end is -10, still segment 0, while 350 itself would
	// give segment 16.
	if(turned > 0 && segmentAt(lastAngle - turned) != segmentAt(lastAngle))
		pointerAngle = min(MAX_POINTER_ANGLE, MIN_PUSH_ANGLE + PUSH_BY_SPEED * sqrt(turned / angleInterval));
	needleTran->localEuler.z = pointerAngle;
}

void RouletteController::OnStartRotate(int index)
{
	NS_SLOTS::SlotsAudio::PlayEffect("wheel_spin");
	PlayRotate();
	SetResultAngle(float(index) * angleInterval);
}

REFLECT(RouletteController, NS_SLOTS::SlotsRotateController) { FIELDS(needleTran); }
}
