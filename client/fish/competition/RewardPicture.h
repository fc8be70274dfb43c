#pragma once

#include "Texts.h"

namespace Rivu {
// What a reward looks like, by the name that the server gives it.
Text RewardPicture(const Text &name);
}
