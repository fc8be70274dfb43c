#pragma once

#include "client/messages/paid/MsgGiftItem.h"

namespace Rivu {
// Each returns a new list, as other code may hold the old ones.
struct RewardLists {
	// Adds up the gains of each item, so that the player reads one sum. Coins come first.
	static Rewards SumUp(const Rewards &rewards);
	static Rewards Without(const Rewards &rewards, const std::function<bool(const MsgGiftItem &)> &isDropped);
	static Rewards Join(const Rewards &rewards, const Rewards &more);
};
}
