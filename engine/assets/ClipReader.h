// Reads clips from templates. See content/README.md for how they are written.
#pragma once

#include "Yaml.h"
#include "engine/anim/Clip.h"

namespace Engine {
Obj<Clip> ReadClip(const Text &name, const Yaml &yaml);
void ReadClips(Clips &clips, const Yaml &yaml);
}
