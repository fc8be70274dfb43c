#pragma once

#include "engine/core/Clock.h"
#include "engine/core/JsonFields.h"

namespace Rivu {
// A countdown in seconds, as a message tells it.
class TimeLeft {
public:
	TimeLeft() = default;

	explicit TimeLeft(int64_t seconds)
	{
		if(seconds > 0)
			endTime = Clock::UnixSeconds() + std::min(seconds, MAX_SECONDS);
	}

	operator int64_t() const { return endTime ? std::max<int64_t>(*endTime - Clock::UnixSeconds(), 0) : 0; }

private:
	// Keeps the end from overflowing.
	static constexpr int64_t MAX_SECONDS = INT32_MAX;
	// In seconds since 1970; none without a countdown.
	std::optional<int64_t> endTime;
};

inline void ReadValue(const Json &value, TimeLeft &field)
{
	int seconds = 0;
	ReadValue(value, seconds);
	field = TimeLeft(seconds);
}
}
