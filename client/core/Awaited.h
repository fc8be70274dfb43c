#pragma once

#include "Time.h"

namespace Rivu {
// An answer that somebody waits for: a second tap asks for nothing meanwhile, so nobody pays twice. It ends with the
// answer, whatever that says, with the line to the server, and after a while without one.
class Awaited {
	static constexpr double LONGEST = 15;

public:
	// False while the first one is still under way.
	bool Begin(double longest = LONGEST)
	{
		if(IsOn())
			return false;
		begun = Time::Now();
		until = begun + Time::Micros(longest);
		return true;
	}
	void End() { until = 0; }
	bool IsOn() const { return Time::Now() < until && begun >= lineLost; }

	static inline int64_t lineLost = 0;

private:
	int64_t begun = 0, until = 0;
};
}
