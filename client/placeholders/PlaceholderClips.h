#pragma once

#include "PlaceholderNeeds.h"

namespace Rivu {
// The clips of a placeholder, as lines of its template.
struct PlaceholderClips {
	// The component that plays the view's clips: movements that fit their names, and calls at their end. "" when there are none.
	static Text PlayerLine(const PlaceholderNeeds &needs);
	// A picture that breathes, in place of a drawn figure.
	static Text SkeletonLine(const PlaceholderInfo &info, const Text &picture);
};
}
