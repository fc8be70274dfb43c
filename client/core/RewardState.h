#pragma once

#include <cstdint>

namespace Rivu {
// Whether a reward can be claimed, by the numbers that messages have.
enum class RewardState : int { CLOSED, READY, CLAIMED };

// What messages of the slots hall have in place of a task's progress, when spins do not count for it.
struct TaskCode {
	static constexpr int READY = -1, CLAIMED = -2, LOCKED = -3;
};
}
