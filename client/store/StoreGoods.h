#pragma once

#include "Store.h"
#include "client/tables/Products.h"

namespace Rivu {
// A product of the store: coins and diamonds for coupons, or coupons for money.
struct StoreGoods {
	using Shelf = Config::ConfigShop::Shelf;
	using enum Config::ConfigShop::Shelf;

	static std::vector<StoreGoods> OnShelf(Shelf shelf);
	// The player's word for the goods of a shelf, such as "Coins".
	static Text NameOf(Shelf shelf);
	// How many coins the store sells for that price in coupons; 0 without any coins for sale.
	static int64_t CoinsFor(int price);
	// Null for products that this version does not know.
	Obj<Config::ConfigShop> TableRow() const { return Config::GetStoreConfig(innerId); }
	// Asks before it spends coupons; for money, the platform asks.
	void Buy() const;

	Text id;
	int innerId = 0;
	// The amount that the player gets, the bonus included.
	int64_t amount = 0;
	// Extras of coupon packs.
	int vipPoint = 0;
	// Items of an event, which come with coupon packs.
	struct EventItems {
		int count;
		const char *picture;
	};
	std::optional<EventItems> eventItems;
	// The amount at the rate of the smallest pack.
	int64_t usualAmount = 0;
};
}
