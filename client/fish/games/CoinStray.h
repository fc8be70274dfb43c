#pragma once

#include "engine/core/Random.h"
#include "engine/core/Vec.h"

namespace Rivu {
// Makes the paths of flying coins irregular. A coin leans to the same side on its whole path.
class CoinStray {
public:
	float Sideways(float distance) const { return side * Random::Range(0.f, distance); }

private:
	float side = Random::Range(-1.f, 1.f) > 0 ? 1 : -1;
};
}
