#pragma once

#include "Sprite.h"

namespace Engine {
// Makes the versions of sprites, on other threads while the game is played, and gives them their places on the pages.
class SpriteRasterizer {
public:
	// Keeps the pictures in this folder for the next run of the program. Without one they are made anew each time.
	static void UseCache(const Text &folder);

	// Which versions of a sprite are made, the largest first. Each smaller one has half the size of the one before.
	enum class VersionSet { WHOLE_SIZE, SMALLER_SIZES, ALL_SIZES };
	static void Begin(const Sprite &sprite, float pixelsPerUnit, VersionSet wanted);
	// The current frame needs the versions that are being made.
	static void WaitFor(const Sprite &sprite);
	static void FinishNow(const Sprite &sprite);
	// Takes the finished pictures, and waits a moment for those that this frame needs. False when some are still missing.
	static bool Receive();

	static bool IsMaking(const Sprite &sprite);
	// Frees the versions of the sprite, unless a material still shows them.
	static void Discard(const Sprite &sprite);
	// Reads the picture from the cache or from its file, or rasterizes the drawing.
	static Pixels Rasterize(const Sprite &sprite, float wantedPixelsPerUnit);

private:
	// Versions of a sprite that are being made.
	struct Job;
	struct Work;
	static Work &work;

	struct PictureSize {
		int width, height;
		float pixelsPerUnit;
	};

	// Drawings get the wanted resolution, unless they would not fit a page; other pictures keep the size of their file.
	static PictureSize Measure(const Sprite &sprite, float wantedPixelsPerUnit);
	static void Finish(Job &job);
};
}
