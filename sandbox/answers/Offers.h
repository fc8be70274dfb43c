#pragma once

#include "Books.h"

namespace Rivu {
// The pack for the first purchase, as the shelf of packs has it.
Json FirstPurchase(const Books &books);
}
