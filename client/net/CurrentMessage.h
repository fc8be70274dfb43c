#pragma once

namespace Rivu {
// What RequestTracker has found out about the message that is being delivered.
class CurrentMessage {
public:
	// Whether it answers a request that the player no longer waits for, or repeats an answer. Models still read such a message, but it
	// opens no window and starts no intent.
	static bool IsTooLate() { return isTooLate; }

	// Lives as long as the message is being delivered. Listeners may deliver another one meanwhile.
	class Scope {
	public:
		explicit Scope(bool isLate) : outer(std::exchange(isTooLate, isLate)) {}
		~Scope() { isTooLate = outer; }
		Scope(const Scope &) = delete;
		Scope &operator=(const Scope &) = delete;

	private:
		const bool outer;
	};

private:
	static inline bool isTooLate = false;
};
}
