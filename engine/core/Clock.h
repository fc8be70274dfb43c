#pragma once

namespace Engine::Clock {
// The device's clock: milliseconds since 1970 in UTC.
int64_t UnixMillis();
inline int64_t UnixSeconds() { return UnixMillis() / 1000; }

// For tests: stops the clock, which then moves only by Advance, once a frame.
void Freeze(int64_t millis);
void Advance(double seconds);
void Unfreeze();
}
