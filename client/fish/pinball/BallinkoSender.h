// The requests of the pinball.
#pragma once

#include "engine/core/Texts.h"

namespace Rivu::NetSender {
// The state of the normal game, a ball of it, a ball of the Pro game, and that game's board once the free one is over.
void SendBallInkoHeatInfo();
void SendBallInkoHeat(int ball);
void SendBallInkoHeatPro(int ball);
void SendBallInkoHeatProNoFree(Text productId);
}
