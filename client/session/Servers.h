#pragma once

#include "Texts.h"

namespace Rivu::Servers {
// Connects the game to the sandbox or deployment at that address; without an address, to the installation's own. A settings file
// overrides these. In a sandbox, payments need only a confirmation: by the player with `asksPlayer`, or else automatically.
void Use(const Text &address, const Text &settings, bool asksPlayer);
}
