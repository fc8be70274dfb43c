#pragma once

#include "engine/core/Texts.h"

namespace Rivu::Servers {
// Who confirms a payment in a sandbox, where nobody pays.
enum Confirmation { BY_PLAYER, AUTOMATIC };

// Connects the game to the sandbox or deployment at that address; without an address, to the installation's own. A settings file
// overrides these.
void Use(const Text &address, const Text &settings, Confirmation confirmation);
}
