#pragma once

#include "Affine.h"

namespace Engine {
// Where a picture lies. Texture places count in 65535ths of a page.
struct Region {
	float left = 0, top = 0, right = 0, bottom = 0;
	int page = 0;
	int width = 0, height = 0;
	// 0 for the pages that all share. What cameras draw has one of its own, and a picture for which no page has room.
	uint32_t texture = 0;
	// Which part of it there is to see, from 0 to 1, its upper edge at `bottom`. Nothing is drawn beyond.
	Rect ink{0, 0, 1, 1};
	// Of a large picture that is clear in places: which of its 16 x 16 parts hold anything, a row a number from the top.
	using Parts = std::array<uint16_t, 16>;
	const Parts *parts = nullptr;
};
}
