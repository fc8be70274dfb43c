#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// Compares the tracks of groups of fish, so that a new one can take a free lane.
struct FishTracks {
	// How much two groups of fish cover each other: 1 is a second in which one fish lies wholly below another. Both groups enter at these
	// times on the table's clock.
	static double Overlap(const Text &track, double enterTime, const Text &other, double otherEnterTime);
	// How much the group fills the middle of the table so many seconds after it has entered: 1 for a fish of a school, more for larger
	// ones. Only those fish count of which `isThere` is true, by their places in the group.
	static double FilledMiddle(const Text &track, double seconds, const std::function<bool(int fish)> &isThere);
};
}
