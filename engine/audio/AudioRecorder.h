// Records the game's sound into a WAV file in game time, instead of playing it. FILE.txt lists when each sound begins,
// how loud and how long it is, and the player's input.
#pragma once

#include "engine/core/Texts.h"

namespace Engine::AudioRecorder {
bool Begin(const Text &file);
bool IsRunning();
// Records the next part of the game time.
void Advance(int64_t micros);
// Adds a line to the list, with the current time.
void WriteLine(const Text &what);
}
