#pragma once

#include "Clock.h"
#include "Json.h"

namespace Rivu {
// What somebody has said is left of a time, in seconds. It runs out by itself.
class TimeLeft {
public:
	TimeLeft() = default;
	explicit TimeLeft(int64_t seconds) : end(seconds > 0 ? Clock::UnixSeconds() + std::min(seconds, LONGEST) : 0) {}
	operator int64_t() const { return end ? std::max(end - Clock::UnixSeconds(), int64_t(0)) : 0; }

private:
	// Nobody waits longer.
	static constexpr int64_t LONGEST = INT32_MAX;
	int64_t end = 0;
};

inline void ReadValue(const Json &value, TimeLeft &field)
{
	int32_t seconds = 0;
	ReadValue(value, seconds);
	field = TimeLeft(seconds);
}
}
