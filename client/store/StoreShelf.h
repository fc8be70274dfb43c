// The parts of the store's shelf.
#pragma once

#include "StoreGoods.h"

namespace NS_SLOTS {
// In their order on the shelf, which is also that of the tabs and icons in the templates.
enum class StoreType { Pack, Coin, Diamond, Voucher };

// What distinguishes a part from the others.
struct ShelfPart {
	static const ShelfPart &Of(StoreType type);
	// By the name that scripts and tables use; none for any other text.
	static std::optional<StoreType> Find(const Text &shelf);
	// What the shelf sells, except for packs: those stand in ShopGiftData.
	static std::vector<Rivu::StoreGoods> GoodsOf(StoreType type);

	StoreType type;
	const char *shelf;
	// The key of the shelf's heading, and the template of its cards.
	const char *name, *card;
	// The report for the analytics when the store opens here.
	int report;
};
}
