#pragma once

namespace Engine::Clock {
// The device's clock, in UTC since 1970.
int64_t UnixMillis();
inline int64_t UnixSeconds() { return UnixMillis() / 1000; }

// For tests: from now on only Advance moves it, once a frame.
void Freeze(int64_t millis);
void Advance(double seconds);
void Unfreeze();
}
