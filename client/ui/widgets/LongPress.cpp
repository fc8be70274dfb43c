/*
 * Starts a timer when the finger goes down, and compares it with the real holding time when it
 * fires. Release and exit cancel it.
 */
#include "LongPress.h"

#include "client/View.h"
#include "engine/core/Tap.h"
#include "engine/system/Input.h"
#include "engine/ui/Fingers.h"

namespace Rivu {
void LongPress::OnPointerDown(const Pointer &pointer)
{
	finger = pointer.finger;
	CallIn(&LongPress::CompleteHold, HoldTime());
}

void LongPress::CompleteHold()
{
	constexpr float TOLERANCE_SECONDS = 0.002f;
	float left = HoldTime() - Input::HeldFor(finger);
	// If 0.58 of 0.6 seconds have passed, it waits for the other 0.02.
	if(left > TOLERANCE_SECONDS)
		return CallIn(&LongPress::CompleteHold, left);
	// The press ends first, so OnLongPress runs with no press pending.
	Fingers::EndPress(finger);
	const Tap tap;
	OnLongPress();
}
}
