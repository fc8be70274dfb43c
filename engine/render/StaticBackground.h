#pragma once

#include "DrawList.h"

namespace Engine {
// Finds what stands still behind all that moves, such as the scenery of a full table: it is drawn once, and then copied frame by frame.
class StaticBackground {
public:
	struct Part {
		// The frame's first triangles, up to this index, are in the picture. None when there is no picture.
		std::optional<uint32_t> end;
		// The picture has to be drawn anew.
		bool isNew = false;
	};

	// Takes the next frame, and tells which part of it the picture has. `step` clears and draws the screen, whose `size` is in pixels.
	Part NextFrame(const DrawList &list, const DrawStep &step, Vec2 size);
	// Call this when the picture is lost, or when the same shapes now look different.
	void Forget();

private:
	// A hash for each triangle of the last frame.
	std::vector<uint64_t> triangleHashes;
	// How many triangles are in the picture.
	size_t keptCount = 0;
	// Whether the last frame was drawn with the kept picture.
	bool wasUsed = false;
};
}
