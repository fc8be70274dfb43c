#pragma once

#include "Texts.h"

namespace Rivu {
// The pictures of an animation.
struct AnimationParam {
	std::vector<Text> frames;
	// Seconds for each picture.
	float interval = 0;
};

// Caches the pictures of frame-by-frame animations by the animation's name. Not related to the frames of the game loop.
class FrameManager {
public:
	static AnimationParam GetParam(const Text &name, const Text &atlasName, const Text &prefix, const std::vector<int> &frameIds,
		float interval);
	// Pictures 1 to `frameCount`.
	static AnimationParam GetParam(const Text &name, const Text &atlasName, const Text &prefix, int frameCount, float interval);

private:
	static std::unordered_map<Text, std::vector<Text>> &frameMap;
};
}
