// Puts what this player has been paid into the wallet, and hands it to its show. Call these functions where a message is handled, not
// where it is read, and once for each payment. client/wallet/README.md tells the whole way of a gain.
#pragma once

#include "MsgGiftItem.h"

namespace Rivu {
// Holds the gains back in the wallet until their show is over, and returns them for it. If nothing shows them, a window does. Leaves out
// amounts below 1.
Rewards BookRewards(const Rewards &paid);
// For messages without a class of their own.
inline Rewards ReadAndBookRewards(const Json &from) { return BookRewards(ReadRewards(from)); }
// BookRewards for a single item.
Rewards BookReward(int id, int64_t count);
// The content of a purchase, except for the `credited` items: their change of the wallet is made elsewhere.
Rewards GetRewardDict(const Json &content, std::initializer_list<int> credited = {});
// For callers that show the item themselves, whatever happens: no window does.
MsgGiftItem BookForOwnShow(int id, int64_t count);

// From now on this show holds the rewards: the wallet has them when the show has brought them.
void HandTo(Ref<Node> show, const Rewards &paid);
// For a view that releases the item itself, and may get one that was only listed. Returns the id of the wallet's hold; 0 when the item does
// not change the wallet.
int BookUnlessHeld(const MsgGiftItem &item);
// The part of `paid` that waits for this show.
Rewards PartHeldBy(Ref<Node> show, const Rewards &paid);
// Returns the rewards that were booked since the last call and that no show has taken.
std::vector<Rewards> TakeUnshown();
}
