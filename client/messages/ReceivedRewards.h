#pragma once

#include "List.h"
#include "Node.h"

namespace Rivu {
struct MsgGiftItem;
using Rewards = List<MsgGiftItem>;

// Notes what messages pay, so that somebody tells it. PaidRewards does it by itself; this is for who reads them in his own way.
Rewards Paid(Rewards rewards);
// What has been paid since the last call, and no show has taken.
std::vector<Rewards> TakeUntold();
// What of it still waits for that show; without one, for any.
Rewards HeldBy(std::optional<Ref<Node>> show, const Rewards &paid);
}
