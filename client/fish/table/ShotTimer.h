#pragma once

#include "engine/scene/Time.h"

namespace Rivu {
// Keeps a steady rate: each shot counts from its due time, not from the frame that fired it.
class ShotTimer {
public:
	bool IsDue(float interval) const;
	// A shot was fired: the next one is due after `interval` seconds.
	void MarkShot(float interval);

private:
	double lastShotTime = Time::NEVER;
};
}
