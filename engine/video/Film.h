// What the game and its film reader have in common. The reader is a library of its own, which is only loaded when the
// first film is opened: its many parts would slow down every start.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Engine {
struct Film {
	struct Frame {
		// In seconds from the beginning.
		double time = 0;
		int width = 0, height = 0;
		// RGBA, rows from the top.
		std::vector<uint32_t> pixels;
	};
	virtual ~Film() = default;
	// The next one that is not older than that. False when there are no more.
	virtual bool Next(Frame &frame, double from) = 0;

	double length = 0;
	// All of it, two channels; empty for a silent film.
	int rate = 0;
	std::vector<int16_t> sound;

	// None when it is no film.
	using Open = Film *(const std::string &bytes);
};
}
