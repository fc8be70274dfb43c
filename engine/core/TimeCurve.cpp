/*
 * Evaluates a curve in two steps: a time outside the keys is first mapped between them, then a
 * cubic through the two neighbouring keys gives the value. The binary search relies on the order
 * that the constructor checks.
 */
#include "TimeCurve.h"

#include "Error.h"

using namespace std;

namespace Engine {
TimeCurve::TimeCurve(vector<Key> sortedKeys, Mode before, Mode after) : keys(std::move(sortedKeys)), before(before), after(after)
{
	if(!ranges::is_sorted(keys, {}, &Key::time))
		throw RangeError("the keys of a curve are out of order");
}

float TimeCurve::At(double time) const
{
	if(keys.empty() || isnan(time))
		return 0;

	const double from = double(keys.front().time);
	const double length = double(keys.back().time) - from;
	Mode mode = HOLD;
	if(time < from)
		mode = before;
	else if(time > from + length)
		mode = after;

	if(mode != HOLD && length > 0) {
		// With keys from 0 to 2, time 3.5 has 1 full turn and becomes 1.5; PING_PONG mirrors odd
		// turns, which gives 0.5.
		const double turns = floor((time - from) / length);
		time -= turns * length;
		if(mode == PING_PONG && fmod(turns, 2) != 0)
			time = 2 * from + length - time;
	}

	// `next` is strictly later than the time, so `span` is above 0 even where keys share a time.
	const auto next = ranges::upper_bound(keys, float(time), {}, &Key::time);
	if(next == keys.begin())
		return keys.front().value;
	if(next == keys.end())
		return keys.back().value;

	const Key &a = *prev(next);
	const Key &b = *next;
	const float span = b.time - a.time;
	const float t = (float(time) - a.time) / span;
	const float s = 1 - t;
	return s * s * (1 + 2 * t) * a.value + t * t * (1 + 2 * s) * b.value + s * t * span * (s * a.out - t * b.in);
}
}
