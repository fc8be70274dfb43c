#pragma once

#include "List.h"
#include "Node.h"

namespace Rivu {
struct MsgGiftItem;
using Rewards = List<MsgGiftItem>;

// Returns the rewards that were booked since the last call and that no show has taken.
std::vector<Rewards> TakeUnshown();
// The part of `paid` that waits for this show.
Rewards HeldBy(Ref<Node> show, const Rewards &paid);
}
