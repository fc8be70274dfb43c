#pragma once

#include "client/ui/widgets/LongPress.h"

namespace NS_SLOTS {
// Triggers "evt_trigger_auto_spin" when the player holds the button.
class SlotsButtonLongPress : public Rivu::LongPress {
public:
	void OnDisable() override { CancelPress(); }

	float delay = 0.2f;

protected:
	float HoldTime() const override { return delay; }
	void OnLongPress() override;
};
}
