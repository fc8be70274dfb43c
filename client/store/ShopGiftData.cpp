/*
 * Keeps the packs that the server sends for the store and answers two questions about them: which
 * one-time pack is the cheapest, and whether a free daily one is waiting. The reply to
 * "game_get_gift_store" replaces the whole list before the event tells windows to read it again.
 */
#include "ShopGiftData.h"

#include "StoreSender.h"
#include "client/core/EventCenter.h"
#include "client/net/NetCenter.h"
#include "client/rewards/Gifts.h"

using namespace std;

namespace Rivu {
void ShopGiftData::Apply(const ShopPacks &msg)
{
	// Set even when the list is empty: the page counts as known once the server has answered.
	isPageKnown = true;
	packages = msg.packages;
}

// Points into `packages`, so the result must not be kept past the next Apply. Of several packs
// with the same lowest price the first one wins.
const ShopGiftData::Package *ShopGiftData::minPackage()
{
	const Package *cheapest = nullptr;
	for(const Package &package : packages) {
		if(package.IsSoldOnce() && !package.IsUnavailable() && (!cheapest || package.price < cheapest->price))
			cheapest = &package;
	}
	return cheapest;
}

bool ShopGiftData::freeGift()
{
	return ranges::any_of(packages(),
		[](const Package &package) { return package.IsDaily() && package.price <= 0 && !package.IsUnavailable(); });
}

HANDLE("game_get_gift_store", const MsgGiftStore &msg)
{
	ShopGiftData::Apply(msg);
	EventCenter::Trigger("get_gift_store");
}

GIFT("gift_store_") { NetSender::ClaimFreePack(); }

REFLECT(ShopGiftData, Shared)
{
	STATICS(Count);
	STATIC_VALUES(allSoldOut, freeGift);
}
}
