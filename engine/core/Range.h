#pragma once

namespace Engine {
// The least and the most of something, or its first and its last value.
struct Range {
	float from = 0;
	float to = 0;
	bool operator==(const Range &) const = default;
	float Length() const { return to - from; }
	// The value between them, 0 for the first and 1 for the last.
	float Lerp(float part) const { return from + (to - from) * part; }
};
}
