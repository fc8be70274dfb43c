#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// An extra free spin, which flies from the reels to the counter on whose node this is. Scripts of machines let it fly.
class ExtraSpinFlight : public Component {
public:
	// `onArrival` counts the spin.
	void FlyFrom(Vec3 from, Callback<void()> onArrival);

private:
	void Arrive();
	void End();

	// Flies to the counter, and shines there once it has arrived.
	Ref<Node> trail, landing;
	Callback<void()> arrival;
};
}
