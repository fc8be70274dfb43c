#pragma once

#include "Time.h"

namespace Rivu {
// What is not done again for a while.
class Cooldown {
public:
	// False while it is on.
	bool Begin(double seconds)
	{
		if(IsOn())
			return false;
		until = Time::Now() + Time::Micros(seconds);
		return true;
	}
	void End() { until = 0; }
	bool IsOn() const { return Time::Now() < until; }

private:
	int64_t until = 0;
};
}
