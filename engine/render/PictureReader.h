// Reads pictures and drawings. They come from outside, too: what is none, or large enough to do harm, is an error.
#pragma once

#include "Pixels.h"

namespace Engine::PictureReader {
// Reads a WebP file.
Pixels Read(const Text &file);
// Reads only the width and height of a WebP file.
std::pair<int, int> Measure(const Text &file);
// A drawing (SVG) at that size, with a clear rim.
Pixels Rasterize(const Text &file, int width, int height, double rim);
// Reads the bytes of a PNG, JPEG or WebP file from the web.
Pixels Decode(const Text &bytes);
}
