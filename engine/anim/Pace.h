#pragma once

#include "engine/scene/Time.h"

namespace Engine {
// The time that a clip advances. Templates may hold any speed, so it is limited.
inline int64_t ScaleTime(int64_t micros, float speed)
{
	constexpr float MAX_SPEED = 100;
	return speed > 0 ? std::llround(double(micros) * double(std::min(speed, MAX_SPEED))) : 0;
}
}
