// Where the game's own code has thrown the errors in the log, which by itself only tells what has failed. A build that checks the memory
// does without.
#pragma once

#include "Error.h"

namespace Rivu::ThrowPlaces {
// From now on errors, and warnings of what is not there, take the addresses of their callers along.
void Keep();
// Whether a line of the log is an error, or tells what the game has asked for and not found.
bool IsMistake(const Text &logged);
// "error: OnStart exception: reference is none" becomes "client/store/Gift.cpp:12: error: OnStart exception: reference is none".
Text AddTo(const Text &loggedError);
}
