// Rendered pictures in files, for the next run of the program.
#pragma once

#include "Pixels.h"

namespace Engine::PictureCache {
// None when the picture is not there, or its source has changed since.
std::optional<Pixels> Read(const std::filesystem::path &cacheFile, const Text &source);
void Write(const std::filesystem::path &cacheFile, const Pixels &picture);
}
