#pragma once

#include "engine/ui/Touch.h"

namespace Rivu {
// A long press, timed independently of the frame rate. Its release does not click the button.
class LongPress : public Component, public PressHooks {
public:
	void OnPointerDown(const Pointer &pointer) override;
	void OnPointerUp(const Pointer &) override { CancelPress(); }
	void OnPointerExit(const Pointer &) override { CancelPress(); }

protected:
	virtual float HoldTime() const = 0;
	virtual void OnLongPress() = 0;
	void CancelPress() { Cancel(&LongPress::CompleteHold); }

private:
	void CompleteHold();

	int finger = 0;
};
}
