#pragma once

#include "DrawList.h"

namespace Engine {
// Finds the tiles of the screen that differ from the last frame, so that a still game repaints little.
class DirtyTiles {
public:
	// Compares the next frame with the last one, whose picture was kept. Returns the parts of the picture, in pixels, that have to be
	// painted again. None when most of the screen moves, or an effect covers it: then the frame is painted without keeping its picture.
	std::optional<std::vector<Rect>> NextFrame(const DrawList &list, int newWidth, int newHeight);
	// Call this when the screen has lost its picture, or when the same shapes now look different.
	void Forget() { tiles.clear(); }

private:
	void Resize(int newWidth, int newHeight);
	std::vector<uint64_t> HashTiles(const DrawList &list) const;
	// Whether the last frames have all changed most of the screen.
	bool IsMostlyChanging() const;
	// Notes whether this frame has changed most of the screen.
	void CountLargeChange(const std::vector<Rect> &parts);
	std::vector<Rect> JoinChanged(const std::vector<uint64_t> &before) const;

	// A hash for each tile of the last frame.
	std::vector<uint64_t> tiles;
	int width = 0, height = 0;
	uint64_t frameNumber = 0;
	// The texture of the background picture.
	uint32_t backgroundTexture = 0;
	// How many frames are still painted as a whole, without a comparison.
	int skippedFrames = 0;
	// How many frames on end have changed most of the screen.
	int largeChanges = 0;
	// Whether the picture of the last frame was kept.
	bool isPictureKept = false;
};
}
