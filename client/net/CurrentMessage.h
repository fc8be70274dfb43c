#pragma once

namespace Rivu {
// Facts that RequestTracker has found out about the message that is being delivered.
class CurrentMessage {
public:
	// Whether it answers a request that the player no longer waits for, or repeats an answer. Models still read such a message, but it
	// opens no window and starts no intent.
	static bool IsTooLate() { return isTooLate; }
	static void SetTooLate(bool on) { isTooLate = on; }

private:
	static inline bool isTooLate = false;
};
}
