// Names the line of the game's own code that has thrown an error of the log, which by itself only tells what has failed.
// Replaces __cxa_throw for the whole program to learn who throws. Builds that check the memory or the threads do without.
#pragma once

#include "engine/core/Error.h"

namespace Rivu::ErrorTraces {
// From now on errors, and warnings of what is not there, take the addresses of their callers along, and a crash tells its line.
void Enable();
// Whether a line of the log is an error, or tells what the game has asked for and not found.
bool IsMistake(const Text &logged);
// "error: OnStart exception: reference is none" becomes "client/store/Gift.cpp:12: error: OnStart exception: reference is none".
Text Annotate(const Text &loggedError);
}
