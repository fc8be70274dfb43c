#pragma once

#include "engine/core/Texts.h"

// What is known about releases, from one start to the next, in small files. Each program reads only what it has written.
namespace Rivu::ReleaseState {
// The last release that reached the lobby.
constexpr const char *PROVEN = "lobby.txt";
// The release that CrashGuard watches, and the one that has failed.
constexpr const char *BEGUN = "begun.txt", *FAILED = "failed.txt";

inline bool IsFile(const Text &name) { return name == PROVEN || name == BEGUN || name == FAILED; }
Text Read(const Text &name);
// An empty text removes the value.
void Write(const Text &name, const Text &text);
}
