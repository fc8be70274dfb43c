#pragma once

#include "Vec.h"

namespace Engine {
// An axis-aligned rectangle.
struct Rect {
	float left = 0, bottom = 0, right = 0, top = 0;

	// Holds no point, until it includes some.
	static constexpr Rect Nothing()
	{
		constexpr float ENDLESS = 1e9f;
		return {ENDLESS, ENDLESS, -ENDLESS, -ENDLESS};
	}

	// Two opposite corners, in any order.
	static Rect Between(Vec2 a, Vec2 b) { return {std::min(a.x, b.x), std::min(a.y, b.y), std::max(a.x, b.x), std::max(a.y, b.y)}; }

	// A box of that size, measured from its pivot.
	static Rect AroundPivot(Vec2 size, Vec2 pivot)
	{
		return {-pivot.x * size.x, -pivot.y * size.y, (1 - pivot.x) * size.x, (1 - pivot.y) * size.y};
	}

	void Include(float x, float y) { *this = {std::min(left, x), std::min(bottom, y), std::max(right, x), std::max(top, y)}; }

	float Width() const { return right - left; }
	float Height() const { return top - bottom; }
	Vec2 Centre() const { return {(left + right) / 2, (bottom + top) / 2}; }

	// The common part of both. Its width or height is negative if they do not touch.
	Rect Intersection(const Rect &o) const
	{
		return {std::max(left, o.left), std::max(bottom, o.bottom), std::min(right, o.right), std::min(top, o.top)};
	}

	// Rectangles that only touch do not overlap.
	bool Overlaps(const Rect &o) const { return left < o.right && o.left < right && bottom < o.top && o.bottom < top; }
	bool operator==(const Rect &) const = default;
};

struct Sides {
	float left = 0, right = 0;
};

// The rectangle that child nodes are laid out in. The phone's camera notch covers a part at each side: anchored nodes start beside it,
// and backgrounds reach under it.
struct LayoutRect {
	Vec2 size, pivot;
	Sides margins;
};
}
