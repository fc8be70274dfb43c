#pragma once

#include "client/messages/paid/MsgGiftItem.h"
#include "engine/scene/Node.h"

namespace Rivu {
// The rewards of the pearls: the gift for a full shell, and the free pack for players without coins.
struct PearlGift {
	static void Claim();
	static void ClaimFree(const Text &productId);
	// Fills a row of a window with these items.
	static void ShowItems(Ref<Node> row, const std::vector<MsgGrowUpRewardItemData> &items);
};
}
