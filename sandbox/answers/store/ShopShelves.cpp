/*
 * Searches the store table anew on each call, for all rows of a shelf or for the one row of a
 * product.
 */
#include "ShopShelves.h"

using namespace std;

namespace Rivu {
vector<Obj<Config::ConfigShop>> ShopShelves::RowsOf(Config::ConfigShop::Shelf shelf)
{
	vector<Obj<Config::ConfigShop>> rows;
	for(int id : Config::storeConfigs.rows.Keys()) {
		if(Obj<Config::ConfigShop> row = Config::GetStoreConfig(id); row->shop_type == shelf)
			rows.push_back(row);
	}
	// Being stable, the sort leaves rows of equal price in the order of the table's keys.
	ranges::stable_sort(rows, {}, [](const Obj<Config::ConfigShop> &row) { return row->price; });
	return rows;
}

Obj<Config::ConfigShop> ShopShelves::RowOf(const Text &prodId)
{
	// The free pack has no product.
	if(prodId.empty())
		return nullptr;
	return Config::storeConfigs.FindIf([&](const Config::ConfigShop &row) { return row.product == prodId; });
}
}
