#pragma once

#include "Clock.h"
#include "Json.h"

namespace Rivu {
// A countdown in seconds, as a message tells it.
class TimeLeft {
public:
	TimeLeft() = default;
	explicit TimeLeft(int64_t seconds) : endTime(seconds > 0 ? Clock::UnixSeconds() + std::min(seconds, MAX_SECONDS) : 0) {}
	operator int64_t() const { return endTime ? std::max(endTime - Clock::UnixSeconds(), int64_t(0)) : 0; }

private:
	// Keeps the end from overflowing.
	static constexpr int64_t MAX_SECONDS = INT32_MAX;
	// In seconds since 1970; 0 for no countdown.
	int64_t endTime = 0;
};

inline void ReadValue(const Json &value, TimeLeft &field)
{
	int32_t seconds = 0;
	ReadValue(value, seconds);
	field = TimeLeft(seconds);
}
}
