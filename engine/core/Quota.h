#pragma once

namespace Engine {
// Counts what running scripts ask of others: `maxRequests` at once, and as many again over `seconds`. The game itself is not counted.
class Quota {
public:
	constexpr Quota(int maxRequests, double seconds) : maxRequests(maxRequests), seconds(seconds) {}
	// Throws when scripts have asked too often. `now` is in seconds.
	void CountRequest(double now);

private:
	const double maxRequests, seconds;
	// The requests that still count; they run out evenly.
	double used = 0;
	// When `used` was last brought up to date.
	double countedTime = 0;
};
}
