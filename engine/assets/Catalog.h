// Maps names to the files of the current release. Bundles, pieces of templates, pictures, sounds and films are all looked up
// here, so that they come from the same release.
#pragma once

#include "engine/core/Texts.h"

namespace Engine::Catalog {
// Replaces all files at once; names that are not listed use the packaged files. Returns the names whose file has changed.
std::vector<Text> SetFiles(std::map<Text, Text> files);
// Empty when there is no such file.
Text FindFile(const Text &name);
// The path of the packaged file, whether it exists or not.
Text PackagedPath(const Text &name);
}
