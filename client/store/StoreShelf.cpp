/*
 * Keeps one constant table with a row for each kind of goods, and answers lookups from it: by type
 * for the whole row, by shelf name for the type. The goods themselves come from StoreGoods; this
 * code only puts them in the order of display.
 */
#include "StoreShelf.h"

#include "client/platform/BI.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// All kinds of goods, in their order on the shelf.
	constexpr ShelfPart PARTS[] = {
		{
			.type = StoreType::Pack,
			.shelf = "gift",
			.name = "string_libao",
			.card = "SlotsStoreGiftItem",
			.report = SHOP_TAB_GIFT,
		},
		{
			.type = StoreType::Coin,
			.shelf = "chip",
			.name = "string_jinbi",
			.card = "SlotsStoreGoldItem",
			.report = SHOP_TAB_GOLD,
		},
		{
			.type = StoreType::Diamond,
			.shelf = "diamond",
			.name = "string_zuanshi",
			.card = "SlotsStoreDiamondItem",
			.report = SHOP_TAB_DIAMOND,
		},
		{
			.type = StoreType::Voucher,
			.shelf = "conch",
			.name = "string_dianquan",
			.card = "SlotsStoreConchItem",
			.report = SHOP_TAB_COUPON,
		},
	};
}

// The result of the search is dereferenced without a check, so each StoreType must have a row in
// PARTS. A new type needs its row first.
const ShelfPart &ShelfPart::Of(StoreType type) { return *ranges::find(PARTS, type, &ShelfPart::type); }

optional<StoreType> ShelfPart::Find(const Text &shelf)
{
	auto part = ranges::find(PARTS, shelf, &ShelfPart::shelf);
	return part == end(PARTS) ? nullopt : optional(part->type);
}

vector<StoreGoods> ShelfPart::GoodsOf(StoreType type)
{
	vector<StoreGoods> shelf;
	switch(type) {
		case StoreType::Pack: break;
		case StoreType::Coin: shelf = StoreGoods::OnShelf(StoreGoods::COINS); break;
		case StoreType::Diamond: shelf = StoreGoods::OnShelf(StoreGoods::DIAMONDS); break;
		// Returns at once, so coupons keep the order of their list and skip the reversal below.
		case StoreType::Voucher: return StoreGoods::OnShelf(StoreGoods::COUPONS);
	}
	// The lists of coins and diamonds begin with the smallest amount, their shelves with the largest.
	ranges::reverse(shelf);
	return shelf;
}
}
