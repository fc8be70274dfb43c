#pragma once

#include "FunctionRef.h"

namespace Engine {
// Runs one step of the game. An exception is logged and ends only this step.
bool RunGuarded(const char *what, FunctionRef step);
}
