// Reads clips from templates. See content/README.md for how they are written.
#pragma once

#include "Clip.h"

#include <yaml-cpp/yaml.h>

namespace Engine {
Obj<Clip> ReadClip(const Text &name, const YAML::Node &yaml);
void ReadClips(Clips &clips, const YAML::Node &yaml);
}
