#pragma once

#include "engine/core/Transform.h"

namespace Engine {
// A part of a picture, from (0, 0) upper left to (1, 1).
struct PicturePart {
	float left = 0, top = 0, right = 1, bottom = 1;

	float Width() const { return right - left; }
	float Height() const { return bottom - top; }
	bool IsEmpty() const { return left >= right || top >= bottom; }
	bool IsWithin(const PicturePart &o) const { return left >= o.left && top >= o.top && right <= o.right && bottom <= o.bottom; }

	PicturePart Intersection(const PicturePart &o) const
	{
		return {std::max(left, o.left), std::max(top, o.top), std::min(right, o.right), std::min(bottom, o.bottom)};
	}
};

// The place of a picture in a texture, in units of 1/65535 of its side: so fine are the places that corners keep.
struct Region {
	static constexpr float UNITS_PER_PAGE = 65535;
	static constexpr int PARTS_PER_SIDE = 16;

	float left = 0, top = 0, right = 0, bottom = 0;
	// In pixels.
	int width = 0, height = 0;
	// 0 for the shared pages, of which it is the one with the number `page`. Render targets have a texture of their own, and so have
	// pictures that no page has room for.
	uint32_t texture = 0;
	int page = 0;
	// False while the picture is still being made. Until then nothing is drawn.
	bool isFilled = true;
	// What is not transparent. Nothing outside it is drawn.
	PicturePart visiblePart = {};
	// For large, partly transparent pictures: which of its square parts hold anything, one number for each row from the top.
	using Parts = std::array<uint16_t, PARTS_PER_SIDE>;
	std::optional<Parts> parts = {};
};
}
