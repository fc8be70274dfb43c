#pragma once

#include "Texts.h"

namespace Rivu {
// The pictures of a short film, and how long each is shown.
struct AnimationParam {
	std::vector<Text> frames;
	float interval = 0;
};

// Keeps the pictures of frame-by-frame animations, by the animation's name. It has nothing to do with frames of time.
class FrameManager {
public:
	static AnimationParam GetParam(const Text &name, const Text &atlasName, const Text &prefix, const std::vector<int> &frameIds, float interval);
	// Frames 1 to that many.
	static AnimationParam GetParam(const Text &name, const Text &atlasName, const Text &prefix, int frameCount, float interval);

private:
	static std::unordered_map<Text, std::vector<Text>> &frameMap;
};
}
