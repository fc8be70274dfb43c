#pragma once

#include "engine/core/DateTime.h"

namespace Rivu {
// A span of time, split for a countdown.
struct TimeParts {
	explicit TimeParts(int64_t span)
		: days(span / DateTime::DAY_SECONDS), hours(span % DateTime::DAY_SECONDS / DateTime::HOUR_SECONDS),
		  minutes(span % DateTime::HOUR_SECONDS / 60), seconds(span % 60)
	{}

	int64_t days, hours, minutes, seconds;
};
}
