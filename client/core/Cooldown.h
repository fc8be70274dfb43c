#pragma once

#include "engine/scene/Time.h"

namespace Rivu {
// Blocks an action for a while.
class Cooldown {
public:
	// Starts the cooldown. Returns false while it runs already.
	bool Begin(double seconds)
	{
		if(IsRunning())
			return false;
		Restart(seconds);
		return true;
	}

	// Starts the cooldown anew, even while it runs.
	void Restart(double seconds) { endTime = Time::Now() + Time::Micros(seconds); }
	void End() { endTime = 0; }
	bool IsRunning() const { return Time::Now() < endTime; }

private:
	Time::Moment endTime = 0;
};
}
