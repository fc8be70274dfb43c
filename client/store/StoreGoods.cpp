#include "StoreGoods.h"

#include "CouponSale.h"
#include "StoreSender.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/tables/Config.h"
#include "client/tables/Items.h"
#include "engine/core/Format.h"
#include "engine/core/Maths.h"

using namespace std;

namespace Rivu {
namespace {
	// Each event has items of its own.
	optional<StoreGoods::EventItems> EventItemsOf(const StoreConfigFishUpdate::StoreConch &pack)
	{
		if(pack.hydtNum)
			return StoreGoods::EventItems{.count = pack.hydtNum, .picture = "store_icon_fu"};
		if(pack.dbsNum)
			return StoreGoods::EventItems{.count = pack.dbsNum, .picture = "store_icon_dabaisha"};
		return nullopt;
	}

	// 0 for products that this version does not know.
	int64_t PriceOf(const StoreGoods &goods) { return goods.TableRow() ? ToInt64(goods.TableRow()->price) : 0; }

	// The usual amount of a pack is what its price would buy at the rate of the smallest one.
	void SetUsualAmounts(vector<StoreGoods> &shelf)
	{
		constexpr int KEPT_DIGITS = 3;
		// Products without a price come last.
		auto sortingPrice = [](const StoreGoods &goods) { return PriceOf(goods) ? PriceOf(goods) : numeric_limits<int64_t>::max(); };
		auto smallest = ranges::min_element(shelf, {}, sortingPrice);
		if(smallest == shelf.end())
			return;
		const int64_t price = PriceOf(*smallest);
		const double rate = price ? double(smallest->amount) / double(price) : 0;
		for(StoreGoods &goods : shelf)
			goods.usualAmount = price ? Numbers::RoundToSignificant(rate * double(PriceOf(goods)), KEPT_DIGITS) : goods.amount;
	}
}

vector<StoreGoods> StoreGoods::OnShelf(Shelf shelf)
{
	// A limit against wrong data, as each product creates a card.
	constexpr size_t MAX_PRODUCTS = 60;

	vector<StoreGoods> products;
	if(shelf == COUPONS) {
		for(const auto &pack : Store::shelves().conchShopLists)
			products.push_back({.id = pack.id, .innerId = pack.innerId, .vipPoint = pack.vipPoint, .eventItems = EventItemsOf(pack)});
	}
	else {
		for(const auto &goods : shelf == COINS ? Store::shelves().chipShopLists : Store::shelves().diamondShopLists)
			products.push_back({.id = goods.id, .innerId = goods.innerId, .amount = goods.finalNum});
	}

	products.resize(min(products.size(), MAX_PRODUCTS));
	for(StoreGoods &goods : products) {
		if(Obj<Config::ConfigShop> row = goods.TableRow(); row && goods.amount < row->number)
			goods.amount = row->number;
	}
	SetUsualAmounts(products);
	return products;
}

Text StoreGoods::NameOf(Shelf shelf)
{
	switch(shelf) {
		case COINS: return Config::ItemName(CurrencyId::COINS);
		case DIAMONDS: return Config::ItemName(CurrencyId::DIAMONDS);
		default: return Config::ItemName(CurrencyId::COUPONS);
	}
}

int64_t StoreGoods::CoinsFor(int price)
{
	vector<StoreGoods> shelf = OnShelf(COINS);
	erase_if(shelf, [](const StoreGoods &goods) { return !goods.TableRow() || goods.TableRow()->price <= 0; });
	if(shelf.empty())
		return 0;
	// Uses the rate of the product with the nearest price.
	const StoreGoods &nearest = *ranges::min_element(shelf, {},
		[&](const StoreGoods &goods) { return abs(goods.TableRow()->price - price); });
	return llround(double(nearest.amount) * price / nearest.TableRow()->price);
}

void StoreGoods::Buy() const
{
	Obj<Config::ConfigShop> row = TableRow();
	if(!row)
		return;
	if(row->shop_type == COUPONS)
		return NetSender::OrderTransaction(id);
	// Lower case, as the name stands in the middle of a sentence.
	const Text name = Texts::Lower(NameOf(row->shop_type));
	const Text number = Numbers::Format(amount);
	const int price = ToInt32(row->price);
	CouponSale::Offer({.order = id,
						  .count = number,
						  .name = name,
						  .price = price,
						  .subject = {.itemId = row->shop_type == COINS ? CurrencyId::COINS : CurrencyId::DIAMONDS, .count = amount}},
		Texts::Format(Config::Str("string_xiaohaodianquanduihuan"), {Numbers::Format(price), number, name}));
}
}
