// Reads every template of a bundle as the game does, and reports what is wrong in them.
#pragma once

#include "Bundle.h"

namespace Engine {
// One line for each mistake, with file and line: a class, field, part, sprite or method that does not exist.
// `sourceFolder` holds the folders of all bundles, and ends with a slash.
std::vector<Text> FindMistakes(Bundle &bundle, const Text &sourceFolder);
}
