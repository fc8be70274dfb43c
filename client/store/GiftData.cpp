/*
 * Keeps the server's latest gift shelf and growth gift, and answers questions about them from that
 * copy. Messages replace the stored lists whole and then trigger an event, so listeners read the
 * new state. After a reward or purchase the lists are requested again instead of being edited
 * here.
 */
#include "GiftData.h"

#include "BoughtGoods.h"
#include "EventCenter.h"
#include "GameReward.h"
#include "Gifts.h"
#include "Items.h"
#include "MessageBox.h"
#include "NetCenter.h"
#include "ServerClock.h"
#include "StoreSender.h"

using namespace std;

namespace Rivu {
void ShopGiftData::Apply(const GiftStore &msg)
{
	isPageKnown = true;
	packages = msg.packages;
}

bool ShopGiftData::IsUnavailable(const Package &package)
{
	// An endTime of 0 means no end; otherwise the pack is gone from that very second on.
	return package.soldOut || (package.endTime && package.endTime <= ServerClock::NowSeconds());
}

const ShopGiftData::Package *ShopGiftData::minPackage()
{
	const Package *cheapest = nullptr;
	for(const Package &package : packages) {
		// The strict comparison keeps the first of equally cheap packs.
		if(package.IsSoldOnce() && !IsUnavailable(package) && (!cheapest || package.price < cheapest->price))
			cheapest = &package;
	}
	// Points into packages, so don't keep it past the next Apply, which replaces the list.
	return cheapest;
}

bool ShopGiftData::freeGift()
{
	return ranges::any_of(packages,
		[](const Package &package) { return package.IsDaily() && package.price <= 0 && !IsUnavailable(package); });
}

void GrowthGiftData::Apply(const GrowthGiftInfo &msg)
{
	packages = msg.packages;
	finished = msg.IsFinished();
}

HANDLE("game_get_gift_store", const MsgGiftStore &msg)
{
	ShopGiftData::Apply(msg);
	EventCenter::Trigger("get_gift_store");
}

GIFT("gift_store_") { NetSender::ClaimFreePack(); }

HANDLE("game_gift_store_free_get", const MsgGiftStoreReward &msg)
{
	// A code other than 0 is a failure: the player is told, and nothing is booked.
	if(msg.code)
		return MessageBox::ShowText("string_lingqushibai");
	GameReward::ShowReward(BookRewards(msg.rewards));
	NetSender::RequestGiftShelf();
}

HANDLE("growth_gift_info", const MsgGrowthGiftInfo &msg)
{
	GrowthGiftData::Apply(msg);
	EventCenter::Trigger("growth_gift_info");
}

HANDLE("growth_gift_buy", const MsgGrowthGiftInfoBuy &msg)
{
	// Failures pass silently here, without a new request or an event.
	if(msg.code)
		return;
	NetSender::RequestGrowthGifts();
	BoughtGoods::ShowPack();
	EventCenter::Trigger("growth_gift_buy_success");
}

HANDLE("growth_gift_get", const MsgGrowthGiftInfoGet &msg)
{
	if(msg.code)
		return;
	GameReward::ShowReward(BookRewards(msg.items));
	NetSender::RequestGrowthGifts();
}

REFLECT(ShopGiftData, Shared) { STATICS(Count, allSoldOut, freeGift); }
REFLECT(GrowthGiftData, Shared) { STATICS(Count, finished); }
}
