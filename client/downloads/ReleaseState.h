#pragma once

#include "engine/core/Texts.h"

namespace Rivu::ReleaseState {
// What is known about releases, from one start to the next. Each program reads only what it has written.
Text Read(const Text &name);
// An empty text removes the value.
void Write(const Text &name, const Text &text);
}
