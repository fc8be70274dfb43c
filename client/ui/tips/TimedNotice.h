#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A notice that goes once the player could read it for so many seconds.
class TimedNotice : public Component {
public:
	// One that was hidden is read anew, but only once: others wait for its place.
	void OnEnable() override;
	void OnFrame() override;

	float seconds = 3;

private:
	float shownSeconds = 0;
	bool isReadAnew = false;
};
}
