#pragma once

namespace Engine::Clock {
// The device's clock, in UTC since 1970.
int64_t UnixMillis();
inline int64_t UnixSeconds() { return UnixMillis() / 1000; }

// For tests: from now on only frames move it.
void Hold(int64_t millis);
void Pass(double seconds);
void LetGo();
}
