#pragma once

#include "Texts.h"

namespace Rivu::Servers {
// Leads the game to the sandbox or deployment at that address, without one to its installation's own. What a settings file
// names goes before. A sandbox takes a word for money: the player is asked for it, or gives it at once.
void Use(const Text &address, const Text &settings, bool isAsked);
}
