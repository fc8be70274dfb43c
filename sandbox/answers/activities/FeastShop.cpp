/*
 * Lists the feast's goods and sells them for cookies, with a daily limit for each. Two entries
 * stand for a kind of thing, and the actual item is chosen for the account whenever the list, the
 * red dot or a purchase needs it. All three also share the same count of what is left, so they
 * agree on what can be bought. Purchases are counted in the feast's progress, which starts empty
 * on each new day.
 */
#include "FeastShop.h"

#include "ActivityList.h"
#include "FeastProgress.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/SpareItems.h"
#include "sandbox/shared/WeaponCards.h"
#include "sandbox/shared/Wings.h"

using namespace std;

namespace Rivu {
namespace {
	// A box with wings: the player gets some that are new.
	constexpr int WING_BOX = ItemId::WINGBOX_LIGHT;

	struct FeastItem {
		const char *id;
		Account::Reward reward;
		// The price in cookies.
		int price;
		int dailyLimit = 1;

		int64_t Count(const Account &account) const
		{
			constexpr int SHOTS = 20;
			// Coins depend on the account, while other things come in the fixed number of the
			// table.
			return reward.IsCoins() ? Economy::GiftOfShots(account, SHOTS, reward.count) : reward.count;
		}
	};

	// A cookie buys things worth some twenty shots.
	const FeastItem SHOP_ITEMS[] = {
		{.id = "1", .reward = {CurrencyId::COINS, 5000}, .price = 1},
		{.id = "3", .reward = {ItemId::TORPEDO_SHARK, 3}, .price = 2},
		{.id = "2", .reward = {CurrencyId::DIAMONDS, 10}, .price = 3, .dailyLimit = 3},
		{.id = "4", .reward = {ItemId::LASER1, 1}, .price = 6},
		{.id = "5", .reward = {WING_BOX, 1}, .price = 9},
		{.id = "6", .reward = {ItemId::LASER_BATTERY, 1}, .price = 15},
	};

	// The item's name among those that were bought today.
	Text KeyOf(const FeastItem &item) { return Text("prize") + item.id; }

	int BoughtToday(const FeastProgress &feast, const FeastItem &item)
	{
		// Stays zero for an item that has not been bought today, as only a purchase writes its
		// key.
		int count = 0;
		ReadMember(feast.boughtToday, KeyOf(item), count);
		return count;
	}

	int UsefulWingBox(const Account &account)
	{
		constexpr int BOXES[] = {ItemId::WINGBOX_LIGHT, ItemId::WINGBOX_DRAGON, ItemId::WINGBOX_PHOENIX};
		auto useful = ranges::find_if(BOXES, [&](int box) { return !Wings::OwnsPermanently(account, box); });
		// Picks the first box whose wings the player doesn't own for good. If all three are owned,
		// it falls back to the first.
		return useful == end(BOXES) ? BOXES[0] : *useful;
	}

	// The laser is the one that fits the player's cannon.
	int ItemIdOf(const Account &account, const FeastItem &item)
	{
		if(item.reward.itemId == ItemId::LASER1)
			return WeaponCards::LaserForGift(account);
		if(item.reward.itemId == WING_BOX)
			return UsefulWingBox(account);
		return item.reward.itemId;
	}

	int LeftToday(const Account &account, const FeastProgress &feast, const FeastItem &item)
	{
		const bool isSpare = SpareItems::WouldBeSpare(account, ItemIdOf(account, item));
		// A thing the player has no use for counts as sold out. Otherwise a limit of 3 with 2
		// bought leaves 1.
		return isSpare ? 0 : item.dailyLimit - BoughtToday(feast, item);
	}
}

Json FeastShop::ItemsToJson(const Account &account, double now)
{
	const FeastProgress feast = FeastProgress::At(account, now);
	Json list = Json::Array();
	for(const FeastItem &item : SHOP_ITEMS) {
		list.Append({
			{"id", item.id},
			{"thing", Account::NameOf(ItemIdOf(account, item))},
			{"count", item.Count(account)},
			{"price", item.price},
			{"left", LeftToday(account, feast, item)},
		});
	}
	return list;
}

RED_DOT("theme_exchange", const Account &account, double now)
{
	const FeastProgress feast = FeastProgress::At(account, now);
	const int64_t cookies = account.Count(ItemId::COOKIE);
	auto canBuy = [&](const FeastItem &item) { return cookies >= item.price && LeftToday(account, feast, item) > 0; };
	return ranges::any_of(SHOP_ITEMS, canBuy);
}

ANSWER("activity_fish_theme_exchange_reward")
{
	const Text id = params.At("theme_exchange_id").ToText();
	const FeastItem *item = ranges::find_if(SHOP_ITEMS, [&](const FeastItem &other) { return other.id == id; });
	FeastProgress feast = FeastProgress::At(account, Now());
	// Paying comes last, so a request that fails for an unknown id or a reached limit costs no
	// cookies.
	if(item == end(SHOP_ITEMS) || LeftToday(account, feast, *item) < 1 || !account.Spend(ItemId::COOKIE, item->price))
		return Refuse();

	feast.boughtToday.Set(KeyOf(*item), BoughtToday(feast, *item) + 1);
	account.Write(Saved::FEAST, feast);
	// Kept in a variable because adding the item can change the choice: after a wing box, the same
	// call might name the next one, and the reply would show the wrong thing.
	const int itemId = ItemIdOf(account, *item);
	const int64_t count = item->Count(account);
	account.Add(itemId, count);

	Reply({{"reward", Account::ToJson({{itemId, count}})}});
	ActivityList::SendAgain(server);
}
}
