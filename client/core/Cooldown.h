#pragma once

#include "Time.h"

namespace Rivu {
// Blocks an action for a while.
class Cooldown {
public:
	// Starts the cooldown; false while it runs already.
	bool Begin(double seconds)
	{
		if(IsRunning())
			return false;
		endTime = Time::Now() + Time::Micros(seconds);
		return true;
	}

	void End() { endTime = 0; }
	bool IsRunning() const { return Time::Now() < endTime; }

private:
	int64_t endTime = 0;
};
}
