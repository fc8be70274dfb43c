#pragma once

#include "Median.h"

// A frame as players see it: sixty in a second.
inline constexpr float FRAME_SECONDS = 1 / 60.f;

// In milliseconds.
struct FrameTimes {
	double median;
	// One frame of a hundred takes longer.
	double slow;
};

inline FrameTimes Summarize(const std::vector<double> &times) { return {Median(times), Percentile(times, 99)}; }
