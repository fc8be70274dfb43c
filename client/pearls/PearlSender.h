// Requests of the pearl activity.
#pragma once

#include "client/net/NetSender.h"

namespace Rivu::NetSender {
void RequestPearlTask();
// Requests the remaining time of the pearl activity in the lobby.
void RequestPearlLobbyTime();
// Request the pack for players who run out of coins during the activity. The server tells the first request at a table from the others.
void RequestPearlBankruptGift();
void RequestFirstPearlBankruptGift();
// Claim the reward of a task, and the free pack. Scripts may send other requests of the same form: `cmd` and `action` name them.
void FinishPearlTask(Text cmd, Text action, Text taskId);
void FinishPearlBkrpFreeGift(Text cmd, Text action, Text productId);
}
