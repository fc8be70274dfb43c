#pragma once

#include "Texts.h"

namespace Rivu {
// Says where a skin or wings are to be had, and leads there when it is open: `way` is the text's key.
void Obtain(const Text &way);
}
