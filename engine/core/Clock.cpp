/*
 * Gives the system's time, or a frozen one kept in microseconds.
 */
#include "Clock.h"

using namespace std::chrono;

namespace Engine {
namespace {
	constexpr int64_t NOT_FROZEN = -1;
	// Atomic, since other threads log the time.
	std::atomic<int64_t> frozenMicros = NOT_FROZEN;
}

int64_t Clock::UnixMillis()
{
	// Read once, since an Unfreeze between the test and the division would give a wrong time.
	const int64_t frozen = frozenMicros;
	return frozen != NOT_FROZEN ? frozen / 1000 : duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

void Clock::Freeze(int64_t millis) { frozenMicros = millis * 1000; }
void Clock::Unfreeze() { frozenMicros = NOT_FROZEN; }

void Clock::Advance(double seconds)
{
	// Microseconds keep the fractions of a frame: 1/60 of a second adds 16667.
	if(frozenMicros != NOT_FROZEN)
		frozenMicros += std::llround(seconds * 1e6);
}
}
