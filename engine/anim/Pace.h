#pragma once

#include "Time.h"

namespace Engine {
// How far a clip gets in that time. Content sets speeds to whatever it likes, and no clip is worth seeing faster than that.
inline int64_t Paced(int64_t micros, float speed)
{
	constexpr float FASTEST = 100;
	return speed > 0 ? std::llround(double(micros) * double(std::min(speed, FASTEST))) : 0;
}
}
