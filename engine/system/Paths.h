// Where the game's files are, and which of them this program may change.
#pragma once

#include "engine/core/Text.h"

namespace Engine::Paths {
// The folder that the game writes to. By default a temporary one, which is deleted when the program ends: a test leaves nothing behind.
Text Persistent();
Text PersistentFile(const Text &name);
// The folder of the files that come with the game.
Text Packaged();
void SetPersistent(const Text &folder);
void SetPackaged(const Text &folder);
// Writes into the user's folder for application data.
void UseHome();

// The folder that this program belongs to, with a slash at its end: the installed game, or the project.
const Text &Root();
bool IsProject();

Text Join(const Text &folder, const Text &name);
// Joins a name from outside; throws when it would lead out of the folder.
Text Inside(const Text &folder, const Text &name);

// Throws for a path outside of the folders that this program may change, also when it gets there by a link. All functions that write
// or delete call it. These folders are the one that the game writes to, for its tools the project, and those that were named when the
// program was started.
void RequireWritable(const Text &path);
void AddWritable(const Text &folder);
// Throws for a file that may not be read. Such a file is not a broken one: the game must not replace it.
void RequireReadable(const Text &path);
}
