#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// Vibrates the device, unless the player has switched that off.
class SlotsVibrateEffect : public Component {
public:
	// The player's choice, which this device keeps.
	static bool IsOn();
	static void SetOn(bool on);
	void Vibrate(int count = 1, float delay = 0);

private:
	void VibrateOnce();

	int vibrationsLeft = 0;
};
}
