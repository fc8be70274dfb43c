#pragma once

#include "engine/scene/Node.h"

namespace Rivu {
class FreePlace;

// Where the middle of a toast belongs.
struct ToastPlace {
	Vec2 sizeUnits;
	// For a scene that names no place.
	Vec2 usualPixel;
	// The topmost one, if any is open.
	Ref<Node> window;

	// In pixels. With some space around the toast if possible: a toast that touches a button looks like a part of it.
	Vec2 Nearest(const FreePlace &screen) const;

private:
	Vec2 Wanted() const;
	// The place so far above the lower edge of the window; none without a window, and where the toast is wider.
	std::optional<Vec2> OnWindow(float height) const;
};
}
