/*
 * Keeps the medal goods from the server's updates, finds them by product id and books the reward
 * of a purchase.
 */
#include "MedalStore.h"

#include "client/messages/paid/PaidRewards.h"
#include "client/tables/Items.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
void MedalStore::Apply(const StoreConfigFishUpdate &msg)
{
	// An update without medal goods leaves the earlier list in place.
	if(!msg.medalShopList.empty())
		medalShopItems = msg.medalShopList;
}

const MedalStore::Item *MedalStore::GetMedalItem(const Text &prodId)
{
	auto item = ranges::find(medalShopItems(), prodId, &Item::id);
	return item == medalShopItems().end() ? nullptr : &*item;
}

void MedalStore::BookPurchase(const Item &bought) { paidRewards = BookReward(Config::GetItemId(bought.itemId), bought.count); }

int MedalStore::Price(const Text &prodId)
{
	// "medalX50X3" gives 50; an id without an X, or with no number after the first one, gives 0.
	SharedList<Text> parts = Texts::Split(prodId, "X");
	return parts.Size() > 1 ? Texts::ParseInt32(parts.At(1)).value_or(0) : 0;
}

REFLECT(MedalStore, Shared) { STATICS(Price); }
}
