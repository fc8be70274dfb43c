#pragma once

#include "engine/core/Texts.h"

namespace Rivu::DownloadNotes {
// Notes about releases, from one start to the next. Each program reads its own notes only.
Text Read(const Text &name);
// An empty text removes the note.
void Write(const Text &name, const Text &text);
}
