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
		until = Time::Now() + Time::Micros(seconds);
		return true;
	}

	void End() { until = 0; }
	bool IsRunning() const { return Time::Now() < until; }

private:
	int64_t until = 0;
};
}
