#pragma once

#include "List.h"
#include "Node.h"

namespace Rivu {
struct MsgGiftItem;
using Rewards = List<MsgGiftItem>;

// Records the booked rewards of a message, so that a window shows them if nothing else does. BookRewards calls this; other readers of
// messages have to.
Rewards RecordRewards(Rewards rewards);
// Rewards since the last call that no show has taken.
std::vector<Rewards> TakeUnshown();
// The part of `paid` that waits for this show; without a show, the part that no show has taken.
Rewards HeldBy(std::optional<Ref<Node>> show, const Rewards &paid);
}
