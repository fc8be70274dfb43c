// Requests of the pearl activity.
#pragma once

#include "NetSender.h"

namespace Rivu::NetSender {
void FinishPearlTask(Text cmd, Text action, Text taskId);
void FinishPearlBkrpFreeGift(Text cmd, Text action, Text productId);
}
