// Requests of the Great Wheel's offer.
#pragma once

#include "client/net/NetSender.h"

namespace Rivu::NetSender {
// Requests the current offer.
void DoleUpdate();
// Spins the wheel that comes with it.
void DoleLottery();
}
