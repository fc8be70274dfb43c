#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Engine {
// The interface between the game and its film reader. The reader is a separate library, loaded when the first film
// is opened: its many dependencies would slow down every start.
struct Film {
	struct Frame {
		// When the frame is shown, in seconds from the film's beginning.
		double time = 0;
		int width = 0, height = 0;
		// The pixels in RGBA, row by row from the top.
		std::vector<uint32_t> pixels;
	};

	virtual ~Film() = default;
	// Reads the next frame that is not older than `from`. False at the end.
	virtual bool Next(Frame &frame, double from) = 0;

	double length = 0;
	// The whole sound track in stereo; empty for a silent film.
	std::vector<int16_t> sound;
	// How many samples it has a second, for each ear.
	int rate = 0;

	// None when the bytes are no film.
	using Open = Film *(const std::string &bytes);
};
}
