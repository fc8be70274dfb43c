// What is heard, written into a WAV file in the game's own time, in place of a card. FILE.txt beside it tells what begins
// when, how loud and how long it is, and what the player does.
#pragma once

#include "Texts.h"

namespace Engine::Recording {
bool Begin(const Text &file);
// The game has gone on by so much.
void Pass(int64_t micros);
void Note(const Text &what);
}
