// What the shop sells for medals.
#include "MedalShelf.h"

#include "client/tables/Items.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/WeaponCards.h"
#include "sandbox/shared/Wings.h"

using namespace std;

namespace Rivu {
namespace {
	// The client reads the price out of the middle of the id.
	struct MedalGoods {
		const char *id;
		int item;
		// The price in medals.
		int price;
		int count;
		// The box with these wings, which are sold once.
		optional<int> box = nullopt;
		// Goods without a box never count as sold. For the others the account's wings are the
		// record, so no separate mark is saved on a purchase.
		bool IsSold(const Account &account) const { return box && Wings::OwnsPermanently(account, *box); }
		// LASER1 on the shelf stands for whichever laser WeaponCards picks for this account.
		int Item(const Account &account) const { return item == ItemId::LASER1 ? WeaponCards::LaserForGift(account) : item; }
		// Only coins are scaled to the account; other counts are fixed. For WING_LIGHT the count
		// is a number of hours, not of wings.
		int64_t Count(const Account &account) const { return item == CurrencyId::COINS ? Economy::ScaledGift(account, count) : count; }
	};
	// The shop lists the goods in this order. A new price has to go into the id as well:
	// MEDALX200X06 costs 200.
	constexpr MedalGoods MEDAL_SHELF[] = {
		{.id = "MEDALX10X01", .item = CurrencyId::COINS, .price = 10, .count = 20'000},
		{.id = "MEDALX20X02", .item = ItemId::LOCK, .price = 20, .count = 5},
		{.id = "MEDALX30X03", .item = ItemId::FURY, .price = 30, .count = 3},
		{.id = "MEDALX50X04", .item = CurrencyId::DIAMONDS, .price = 50, .count = 100},
		{.id = "MEDALX80X05", .item = ItemId::FREEZE, .price = 80, .count = 20},
		{.id = "MEDALX200X06", .item = ItemId::LASER1, .price = 200, .count = 5},
		{.id = "MEDALX300X07", .item = ItemId::WING_LIGHT, .price = 300, .count = Wings::PERMANENT_HOURS, .box = ItemId::WINGBOX_LIGHT},
		{.id = "MEDALX400X08", .item = ItemId::WINGBOX_BUTTERFLY, .price = 400, .count = 1, .box = ItemId::WINGBOX_BUTTERFLY},
	};

	optional<Goods> DescribeGoods(Sandbox &server, const Text &prodId)
	{
		for(const MedalGoods &goods : MEDAL_SHELF) {
			// The test for sold goods is repeated at the purchase, since a client may still show
			// an old list.
			if(prodId == goods.id && !goods.IsSold(server.account)) {
				// Item and Count are worked out here just as in ToJson, so the player gets what
				// the shelf shows as long as the account's state is the same.
				return Goods{
					.currency = Goods::MEDALS,
					.price = goods.price,
					.content = {{goods.Item(server.account), goods.Count(server.account)}},
				};
			}
		}
		// Ids from other shelves and wings already owned both end here, with nothing to sell.
		return {};
	}

	SELLER(DescribeGoods);
}

Json MedalShelf::ToJson(const Account &account)
{
	Json items = Json::Array();
	for(const MedalGoods &goods : MEDAL_SHELF) {
		if(!goods.IsSold(account)) {
			// The name is that of the item after the choice of laser, so it fits the entry in the
			// list below it.
			items.Append({
				{"id", goods.id},
				{"innerId", 0},
				{"displayName", Config::items.Get(goods.Item(account), &Config::Item::itemName)},
				{"pic", ""},
				{"items", Json::Array({{{"itemId", Account::NameOf(goods.Item(account))}, {"count", goods.Count(account)}}})},
			});
		}
	}
	return items;
}
}
