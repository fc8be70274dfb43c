#pragma once

#include "Account.h"

namespace Rivu {
// The pack for the first purchase, in the form of the shelf of packs.
Json FirstPurchase(const Account &account);
}
