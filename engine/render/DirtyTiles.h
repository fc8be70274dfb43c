// Which tiles of the screen differ from the last frame: a resting game repaints little.
#pragma once

#include "DrawList.h"

namespace Engine {
class DirtyTiles {
public:
	// Compares the next frame. These parts of the screen, in pixels, are dirty and to be painted on top of the last one;
	// nothing when it moves too much to be worth a look.
	std::optional<std::vector<Rect>> Take(const DrawList &list, int width, int height);
	// The screen has lost what it showed, or the shapes look otherwise than they did.
	void Forget() { tiles.clear(); }

private:
	std::vector<uint64_t> Sums(const DrawList &list) const;

	std::vector<uint64_t> tiles;
	int width = 0, height = 0, columns = 0, rows = 0;
	uint64_t pictures = 0;
	// The picture that all lies on.
	uint32_t shown = 0;
	// So many pictures are painted whole without a look.
	int busy = 0;
};
}
