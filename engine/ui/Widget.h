// What all that can be worked has in common: buttons, switches, sliders, fields.
#pragma once

#include "Touch.h"

namespace Engine {
class Widget : public Component {
public:
	// Whether it does anything now: it is live, and neither it nor a group above it is locked.
	bool IsInteractable() const;
	bool TakesTouches(Rect &box) const override;

	bool interactable = true;
	// Waits for what it has begun, and does nothing meanwhile.
	bool isPending = false;
};
}
