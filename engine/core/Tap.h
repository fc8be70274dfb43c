// Who has begun what runs now. Content comes from outside: it may spend what the player has only while his tap is being answered.
#pragma once

#include <utility>

namespace Engine {
// The player's tap, or a long press, while the game answers it. It asks for one thing.
class Tap {
public:
	Tap() : outer(std::exchange(current, this)) {}
	~Tap() { current = outer; }
	Tap(const Tap &) = delete;
	Tap &operator=(const Tap &) = delete;

	static bool IsAnswered() { return current; }
	// Whether a tap is being answered that has asked for nothing yet. From now on it has.
	static bool UseUp() { return current && !std::exchange(current->isUsedUp, true); }

private:
	Tap *const outer;
	bool isUsedUp = false;
	static inline Tap *current = nullptr;
};

// A call that a template causes by itself, such as an event of a clip. One that a tap causes is none. Scripts are known by CpuBudget.
class UnaskedCall {
public:
	explicit UnaskedCall(bool isUnasked = true) : outer(std::exchange(isRunning, isRunning || (isUnasked && !Tap::IsAnswered()))) {}
	~UnaskedCall() { isRunning = outer; }
	UnaskedCall(const UnaskedCall &) = delete;
	UnaskedCall &operator=(const UnaskedCall &) = delete;

	static bool IsRunning() { return isRunning; }

private:
	const bool outer;
	static inline bool isRunning = false;
};
}
