// Reads every template of a bundle as the game does, and tells what is wrong in them.
#pragma once

#include "Bundle.h"

namespace Engine {
// A line each, with file and line: a class, a field, a part, a sprite or a handler that does not exist.
std::vector<Text> FindMistakes(Bundle &bundle, const Text &folder);
}
