#pragma once

#include "Texts.h"

namespace Rivu {
// Knows the ways of the groups of fish, so that a new one finds free water.
struct FishTracks {
	// How long and how far two groups cover each other: 1 is a second in which the smaller one lies below the other. Each enters at that
	// time on the table's clock.
	static double Overlap(const Text &track, double enterTime, const Text &other, double otherEnterTime);
};
}
