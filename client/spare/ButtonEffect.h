#pragma once

#include "engine/ui/Touch.h"

namespace Rivu {
// Shrinks a little while a finger is on it.
class ButtonEffect : public Component, public PressHooks {
public:
	void OnPointerDown(const Pointer &) override { ScaleTo(0.95f); }
	void OnPointerUp(const Pointer &) override { ScaleTo(1); }
	void OnPointerExit(const Pointer &) override { ScaleTo(1); }

private:
	void ScaleTo(float scale);
};
}
