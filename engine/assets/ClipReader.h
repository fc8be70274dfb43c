// Reads clips from templates. See content/README.md for how they are written.
#pragma once

#include "Clip.h"
#include "Yaml.h"

namespace Engine {
Obj<Clip> ReadClip(const Text &name, const Yaml &yaml);
void ReadClips(Clips &clips, const Yaml &yaml);
}
