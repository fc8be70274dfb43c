#pragma once

#include <cstdint>

namespace Rivu {
// Whether a reward can be claimed, by the numbers that messages have.
enum class RewardState : int32_t { CLOSED, READY, CLAIMED };
}
