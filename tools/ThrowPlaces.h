// Where the game's own code has thrown the errors in the log, which by itself only tells what has failed. A build that checks the memory
// does without.
#pragma once

#include "Error.h"

namespace Rivu::ThrowPlaces {
// From now on errors take the addresses of their callers along.
void Keep();
// "error: OnStart exception: reference is none" becomes "client/store/Gift.cpp:12: error: OnStart exception: reference is none".
Text AddTo(const Text &loggedError);
}
