#pragma once

#include "engine/scene/Time.h"

#include <algorithm>

namespace Rivu {
// Comes and goes step by step, and once it has wholly come, stays for a moment after its cause has gone.
class LingeringFade {
public:
	struct Times {
		float comingSeconds, restSeconds, goingSeconds;
	};

	// Takes a frame's step. Returns whether anything has changed that can be seen.
	bool Step(bool isOn, const Times &times)
	{
		const float before = depth;
		const float seconds = Time::StepTime();
		if(isOn) {
			depth = std::min(depth + seconds / times.comingSeconds, 1.f);
			restSeconds = depth < 1 ? 0 : times.restSeconds;
		}
		else if(restSeconds > 0)
			restSeconds -= seconds;
		else
			depth = std::max(depth - seconds / times.goingSeconds, 0.f);
		return depth != before;
	}

	void StartOn() { depth = 1; }

	// From 0, where nothing of it is seen, to 1.
	float Depth() const { return depth; }

private:
	float depth = 0, restSeconds = 0;
};
}
