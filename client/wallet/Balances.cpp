/*
 * Derives the shown amounts from the real ones in Me and the bag. TakeChanges stores the new real
 * amounts and returns the differences; Show then subtracts what is held back and raises events.
 * Show reads only the stored amounts, so a change appears only after TakeChanges has run. Items
 * that were not tracked are skipped and count as 0.
 */
#include "Balances.h"

#include "client/core/AddSaturated.h"
#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/player/Me.h"
#include "client/player/PlayerEvents.h"

using namespace std;

namespace Rivu {
int64_t Balances::Shown(int itemId)
{
	auto balance = balances.find(itemId);
	return balance == balances.end() ? 0 : balance->second.shown;
}

map<int, int64_t> Balances::TakeChanges()
{
	map<int, int64_t> changes;
	for(auto &[itemId, balance] : balances) {
		const int64_t owned = OwnedCount(itemId);
		// The new amount is stored as the old one is read, so a rise from 100 to 130 is reported
		// once, as 30.
		if(owned != balance.owned)
			changes[itemId] = owned - exchange(balance.owned, owned);
	}
	return changes;
}

void Balances::Show(const map<int, int64_t> &heldBack, set<int> changedItems)
{
	for(auto &[itemId, balance] : balances) {
		int64_t shown = balance.owned;
		if(auto held = heldBack.find(itemId); held != heldBack.end())
			AddSaturated(shown, -held->second);
		// More may be held back than the player owns, as with a payment larger than the balance.
		shown = max<int64_t>(shown, 0);
		if(exchange(balance.shown, shown) != shown)
			changedItems.insert(itemId);
	}

	// Erasing tells whether the item was in the set and also removes it, so that only items
	// without an event of their own are left at the end.
	if(changedItems.erase(CurrencyId::COINS))
		Raise(CoinsChanged{.userId = Me::userId(), .amount = Shown(CurrencyId::COINS)});
	if(changedItems.erase(CurrencyId::DIAMONDS))
		Raise(DiamondsChanged{.userId = Me::userId(), .amount = Shown(CurrencyId::DIAMONDS)});
	if(changedItems.erase(CurrencyId::MEDALS))
		EventCenter::Trigger("medal_info_chg");
	if(changedItems.erase(CurrencyId::COUPONS))
		EventCenter::Trigger("conch_info_chg");
	// One event tells of all other items.
	if(!changedItems.empty())
		EventCenter::Trigger("item_info_chg");
}

int64_t Balances::OwnedCount(int itemId)
{
	auto realCount = [itemId]() -> int64_t {
		switch(itemId) {
			case CurrencyId::COINS: return Me::gold();
			case CurrencyId::DIAMONDS: return Me::diamond();
			case CurrencyId::MEDALS: return Me::medal();
			case CurrencyId::COUPONS: return Me::conch();
			default: return countInBag ? countInBag(itemId) : 0;
		}
	};
	return max<int64_t>(realCount(), 0);
}
}
