#pragma once

#include "Component.h"

namespace NS_SLOTS {
// What the player sees between the slots' scenes: a bar that runs fast at first, and is full after a third of a second.
class SlotsLoadingPage : public Component {
public:
	Ref<Slider> slider;

protected:
	// Once a frame, from the moment on at which there is nothing more to wait for.
	void Fill();

	bool preloadResOk = false;

private:
	float progressValue = 0;
};
}
