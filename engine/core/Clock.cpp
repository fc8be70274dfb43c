#include "Clock.h"

using namespace std::chrono;

namespace Engine {
namespace {
	// The frozen time in microseconds, or -1 while the clock runs. Atomic, since other threads log the time.
	std::atomic<int64_t> held = -1;
}

int64_t Clock::UnixMillis()
{
	int64_t now = held;
	return now >= 0 ? now / 1000 : duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

void Clock::Freeze(int64_t millis) { held = millis * 1000; }
void Clock::Unfreeze() { held = -1; }

void Clock::Advance(double seconds)
{
	if(held >= 0)
		held += std::llround(seconds * 1e6);
}
}
