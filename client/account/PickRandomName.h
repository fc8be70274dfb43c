#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// A name for a player who does not want to think of one, in the player's language.
Text PickRandomName();
}
