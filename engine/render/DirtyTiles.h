#pragma once

#include "DrawList.h"

namespace Engine {
// Finds the tiles of the screen that differ from the last frame, so that a still game repaints little.
class DirtyTiles {
public:
	// Compares the next frame with the last one, whose picture was kept. Returns the parts of the picture, in pixels, that have to be
	// painted again. None when most of the screen moves, or an effect covers it: then the frame is painted without keeping its picture.
	std::optional<std::vector<Rect>> NextFrame(const DrawList &list, int width, int height);
	// Call this when the screen has lost its picture, or when the same shapes now look different.
	void Forget() { last.reset(); }

private:
	struct Frame {
		int width, height;
		// A hash for each tile.
		std::vector<uint64_t> tiles;
		// The texture of the background picture.
		uint32_t backgroundTexture;
		bool isPictureKept = true;
	};

	std::vector<uint64_t> HashTiles(const DrawList &list, int width, int height) const;
	static std::vector<Rect> JoinChanged(const Frame &before, const Frame &now);
	// Notes whether this frame has changed most of the screen.
	void CountLargeChange(const std::vector<Rect> &parts);
	// Whether the last frames have all changed most of the screen.
	bool IsMostlyChanging() const;

	// None when there is nothing to compare the next frame with.
	std::optional<Frame> last;
	uint64_t frameNumber = 0;
	// How many frames are still painted as a whole, without a comparison.
	int skippedFrames = 0;
	// How many frames on end have changed most of the screen.
	int largeChanges = 0;
};
}
