// Reads recordings. They come from outside, too: one that is damaged or too long is an error.
#pragma once

#include "engine/core/Text.h"

namespace Engine {
struct SoundSamples {
	int channels = 1;
	int rate = 44100;
	std::vector<int16_t> data;
};

namespace SoundFile {
	// Reads a WAV or an Ogg Vorbis file.
	SoundSamples Read(const Text &file);
	// Throws unless the game can play sounds of this kind.
	void CheckFormat(int channels, long rate);
}
}
