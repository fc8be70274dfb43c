#pragma once

#include "Time.h"

namespace Rivu {
// An answer that somebody waits for: a second tap asks for nothing meanwhile, so nobody pays twice. It ends with the
// answer, whatever that says, with the line to the server, and after a while without one.
class PendingRequest {
	static constexpr double TIMEOUT = 15;

public:
	// False while the first one is still under way.
	bool Begin(double seconds = TIMEOUT)
	{
		if(IsOn())
			return false;
		last.clear();
		begun = Time::Now();
		until = begun + Time::Micros(seconds);
		return true;
	}
	void End() { until = 0; }
	// False when the line says the same once more, without anybody having asked anew.
	bool End(const Text &answer)
	{
		bool isNew = IsOn() || answer != last;
		last = answer;
		End();
		return isNew;
	}
	bool IsOn() const { return Time::Now() < until && begun >= disconnectedAt; }

	static inline int64_t disconnectedAt = 0;

private:
	int64_t begun = 0, until = 0;
	Text last;
};
}
