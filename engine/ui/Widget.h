#pragma once

#include "Touch.h"

namespace Engine {
// The base of all controls: buttons, switches, sliders, text fields.
class Widget : public Component {
public:
	// Whether the control is live and enabled, and no group above locks it.
	bool IsInteractable() const;
	bool TakesTouches() const override { return true; }
	// At least as wide as a finger.
	Rect TouchBox(const Rect &box) const override;

	bool interactable = true;
	// The control is waiting for a response, and does nothing meanwhile.
	bool isPending = false;
};
}
