#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// The pictures of an animation.
struct AnimationParam {
	std::vector<Text> frames;
	// Seconds for each picture.
	float interval = 0;
};

// The frame-by-frame animations, each under its `name`: whoever asks for a name again gets the first caller's pictures, whatever the other
// arguments say. Not related to the frames of the game loop.
class FrameManager {
public:
	// `prefix` and each number make a picture's name, such as "coin_07". `atlasName` is ignored: pictures are known by their names alone.
	static AnimationParam GetParam(const Text &name, const Text &atlasName, const Text &prefix, const std::vector<int> &frameIds,
		float interval);
	// Pictures 1 to `frameCount`.
	static AnimationParam GetParam(const Text &name, const Text &atlasName, const Text &prefix, int frameCount, float interval);

private:
	static std::unordered_map<Text, std::vector<Text>> &frameMap;
};
}
