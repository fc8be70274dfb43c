#pragma once

#include "sandbox/Sandbox.h"

// The player of most reports, whose coins never run out.
namespace Rivu {
constexpr int64_t START_COINS = 1'000'000'000'000;
Obj<Sandbox> NewServer();
// The player's best cannon, and the one that is in use.
void GiveCannon(Account &account, int cannon);
}
