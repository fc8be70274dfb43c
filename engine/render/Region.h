#pragma once

#include "engine/core/Transform.h"

namespace Engine {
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
	// The part that is not transparent, from 0 to 1, with its upper edge at `bottom`. Nothing outside it is drawn.
	Rect visiblePart{0, 0, 1, 1};
	// For large, partly transparent pictures: which of its square parts hold anything, one number for each row from the top.
	using Parts = std::array<uint16_t, PARTS_PER_SIDE>;
	std::optional<Parts> parts = {};
};
}
