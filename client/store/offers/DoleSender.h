// Requests of the Great Wheel's offer.
#pragma once

#include "client/net/NetSender.h"

namespace Rivu::NetSender {
// Requests the current offer of the fish game.
void DoleUpdate();
// Requests the current offer of whichever game has one now.
void RequestWheelOffer();
// Spins the wheel that comes with the offer.
void DoleLottery();
}
