#pragma once

#include "Text.h"

// May be called from any thread.
namespace Engine::Log {
void Info(const Text &line);
void Warning(const Text &line);
void Error(const Text &line);

// The lines written since the last call. Of a long run only the newest are kept.
std::vector<Text> TakeLines();
// The level of one of these lines.
bool IsError(const Text &line);
bool IsWarning(const Text &line);
// Returns an addition to a warning about a missing thing: the code that has asked for it. Only programs for developers set this.
extern Text (*findAsker)(const Text &warning);
// Returns the code that has thrown the last exception of the standard library, which does not tell that itself.
extern Text (*findThrower)();
}
