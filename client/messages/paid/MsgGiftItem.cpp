/*
 * Turns the forms in which the server names rewards into items with table ids. Nothing is booked
 * here: each new item is marked WHEN_SHOWN, which leaves the booking to the view.
 */
#include "MsgGiftItem.h"

#include "client/core/ItemId.h"
#include "client/tables/Items.h"

using namespace std;

namespace Rivu {
namespace {
	// Skips a reward that cannot be read, and goes on with the next one. Without a count the amount is 1.
	template <class F> void EachReward(const Json &from, F take)
	{
		auto read = [&](const Text &name, const Json &count) {
			int64_t amount = 1;
			if(count)
				ReadValue(count, amount);
			// Comes last, so an entry whose count can't be read adds nothing.
			take(Config::GetItemId(name), amount);
		};

		if(from.IsObject()) {
			for(const auto &[name, count] : from.Members())
				RunGuarded("a reward", [&] { read(name, count); });
		}
		else if(from) {
			for(const Json &item : from.Items())
				RunGuarded("a reward", [&] { read(item.At(item.Has("name") ? "name" : "itemId").ToText(), item.At("count")); });
		}
	}
}

// The first item speaks for the whole list, which suits rewards of a single message. A null or
// empty list gives an empty text.
Text CauseOf(const Rewards &paid) { return paid && paid.Size() ? paid.At(0)._cause : Text(); }

int64_t CoinsOf(const Rewards &rewards)
{
	int64_t sum = 0;
	for(const MsgGiftItem &item : rewards)
		sum += item._id == CurrencyId::COINS ? item._count : 0;
	return sum;
}

Rewards ReadRewards(const Json &from)
{
	Rewards rewards;
	EachReward(from, [&](int id, int64_t count) { rewards.Add({id, count, WalletChange::WHEN_SHOWN}); });
	return rewards;
}

int GetItemIdInClient(const Text &itemName)
{
	// "item:13101" is looked up among the items, "chip" among the currencies.
	return itemName.starts_with("item:") ? Config::GetItemId(itemName) : Config::GetMoneyId(itemName);
}

MsgGiftItem MsgGrowUpRewardItemData::ToItem() const
{
	// A count of 205 means one card with the id 205, not 205 cards.
	if(name == "card_book")
		return {int(count), 1, WalletChange::WHEN_SHOWN};
	return {Config::GetItemId(name), count, WalletChange::WHEN_SHOWN};
}
}
