// Requests of the pearl activity.
#pragma once

#include "NetSender.h"

namespace Rivu::NetSender {
void RequestPearlTask();
// Requests the remaining time of the pearl activity in the lobby.
void RequestPearlLobbyTime();
// Request the pack for players who run out of coins during the activity. The server tells the first request at a table from the others.
void RequestPearlBankruptGift();
void RequestFirstPearlBankruptGift();
void FinishPearlTask(Text cmd, Text action, Text taskId);
void FinishPearlBkrpFreeGift(Text cmd, Text action, Text productId);
}
