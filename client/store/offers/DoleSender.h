// Requests of the Great Wheel's offer.
#pragma once

#include "client/net/NetSender.h"

namespace Rivu::NetSender {
// Shows the last known offer by "dole_update", and requests the current one.
void DoleUpdate();
// Spins the wheel that comes with it.
void DoleLottery();
}
