// Names the line of the game's own code that has thrown an error of the log, which by itself only tells what has failed.
// Builds that check the memory do without.
#pragma once

#include "Error.h"

namespace Rivu::ErrorTraces {
// From now on errors take the addresses of their callers along.
void Enable();
// "error: OnStart exception: reference is none" becomes "client/store/Gift.cpp:12: error: OnStart exception: reference is none".
Text Annotate(const Text &loggedError);
}
