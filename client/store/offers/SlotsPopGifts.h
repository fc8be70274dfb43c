#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// Offers of both games that open without a tap: after the login, in a hall, or when the coins don't suffice for a room or a spin. A table
// lists them for each moment; the first available one opens. In either hall, this component opens one when the player has returned and is
// idle.
class SlotsPopGifts : public Component {
public:
	// `moment`: as the table calls it. False when nothing opened.
	static bool CheckAndShowGift(const Text &moment);

	void OnStart() override;
	void OnFrame() override;
	void OnWindow(const Text &window);

private:
	void StopOffering();

	// In game time.
	double idleStartTime = 0;
	// No further offer in this hall.
	bool popEnd = false;
};
}
