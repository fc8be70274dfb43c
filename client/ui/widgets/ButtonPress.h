#pragma once

#include "LongPress.h"

// Callbacks for a finger that stays on the node, leaves it, or is lifted.
class ButtonPress : public Rivu::LongPress {
public:
	void OnPointerUp(const Pointer &) override;
	void OnPointerExit(const Pointer &) override;

	float holdTime = 0.6f;
	Callbacks<> onLongPress, onLongPressCancel, onLongPressUp;

protected:
	float HoldTime() const override { return holdTime; }
	void OnLongPress() override { onLongPress.Call(); }
};
