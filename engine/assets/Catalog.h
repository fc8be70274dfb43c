// Which file each name stands for in the release in force. Whoever opens a bundle, borrows a piece, a picture or a sound of
// another one, or shows a film asks here, so that all of them see the same release.
#pragma once

#include "Texts.h"

namespace Engine::Catalog {
// All changes at once. What is not listed came with the program. Tells the names that mean another file now.
std::vector<Text> Use(std::map<Text, Text> files);
// Empty when there is none.
Text Find(const Text &name);
// What came with the program, there or not.
Text Packaged(const Text &name);
}
