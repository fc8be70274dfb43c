#pragma once

#include "Books.h"

namespace Rivu {
// The pack for the first purchase, in the form of the shelf of packs.
Json FirstPurchase(const Books &books);
}
