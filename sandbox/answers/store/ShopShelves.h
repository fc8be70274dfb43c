#pragma once

#include "client/tables/Products.h"

namespace Rivu {
// The goods on the shop's shelves, as "ct_slots_store" lists them.
struct ShopShelves {
	// The cheapest goods come first.
	static std::vector<Obj<Config::ConfigShop>> RowsOf(Config::ConfigShop::Shelf shelf);
	// None for goods that lie on no shelf.
	static Obj<Config::ConfigShop> RowOf(const Text &prodId);
};
}
