/*
 * Fills the rows of shop goods, products and gift offers, and finds some of them by price, amount
 * or delivery in place of their key. COLUMNS needs fields named like their columns, so a column
 * such as "baifenbi" goes through Read.
 */
#include "Products.h"

#include "client/core/Global.h"

using namespace std;

namespace Rivu::Config {
void ConfigShop::Read(const RowReader &in)
{
	in.ReadKey(goods_id);
	COLUMNS(in, shop_type, goods_icon, price, goods_type, number);
	in.Read("baifenbi", percent);
	in.Read("popular", popular);
	in.Read("xiangouleixing", purchaseLimite);
	in.Read("shangpinpizhu", goods_pizhu);
	in.Read("shangpinmiaoshu", goods_desc);
	in.Read("spin", goods_spin);
	in.Read("product", product);
}

Obj<ConfigShop> GetCouponsFor(double price)
{
	// The doubles must be exactly equal, so pass a price as the table has it, not the result of a
	// calculation.
	return storeConfigs.FindIf([price](const ConfigShop &row) { return row.shop_type == ConfigShop::COUPONS && row.price == price; });
}

int GetInnerId(double couponsNeeded)
{
	// Takes the first pack that suffices, not the smallest: if 500 stands before 100, a need of 80
	// gives the pack of 500.
	const Obj<ConfigShop> pack = storeConfigs.FindIf([couponsNeeded](const ConfigShop &row) {
		return row.shop_type == ConfigShop::COUPONS && double(row.number) >= couponsNeeded;
	});
	return pack ? pack->goods_id : 0;
}

void ProductConf::Read(const RowReader &in)
{
	in.ReadKey(id);
	in.Read("displayName", displayName);
	in.Read("zw_price", price);
	COLUMNS(in, prodType, delivery);
}

Obj<ProductConf> GetProductBy(const Text &delivery, ProductConf::Payment payment)
{
	return products.FindIf([&](const ProductConf &product) { return product.delivery == delivery && product.prodType == payment; });
}

void ProductConf3::Read(const RowReader &in)
{
	in.ReadKey(id);
	in.Read("zw_price", price);
	COLUMNS(in, prodType, currency);
}

// Other clients get null whatever the id.
Obj<ProductConf3> GetProduct3(const Text &id) { return Global::forVX() ? products3.Get(id) : nullptr; }

void SlotsConfig_Gift::Read(const RowReader &in)
{
	Text pops;
	// This is the key of giftConfig, but it is read by name, so it can stand in any column.
	in.Read("actionType", type);
	in.Read("pops", pops);
	in.Read("shopType", extraInfo);
	if(!pops.empty()) {
		for(string_view pop : Split(pops, ','))
			gifts.Add(Text(pop));
	}
}
}
