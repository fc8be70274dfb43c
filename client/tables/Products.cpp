#include "Products.h"

#include "Global.h"

using namespace std;

namespace Rivu::Config {
void ConfigShop::Read(const RowReader &in)
{
	in.Key(goods_id);
	COLUMNS(in, shop_type, goods_icon, price, goods_type, number);
	in.Read("baifenbi", percent);
	in.Read("popular", popular);
	in.Read("xiangouleixing", purchaseLimite);
	in.Read("shangpinpizhu", goods_pizhu);
	in.Read("shangpinmiaoshu", goods_desc);
	in.Read("spin", goods_spin);
}

Obj<ConfigShop> GetCouponsFor(double price)
{
	for(int32_t id : storeConfigs.rows.Keys()) {
		if(Obj<ConfigShop> row = GetStoreConfig(id); row && row->shop_type == ConfigShop::COUPONS && row->price == price)
			return row;
	}
	return nullptr;
}

int32_t GetInnerId(double couponsNeeded)
{
	for(int32_t id : storeConfigs.rows.Keys()) {
		if(Obj<ConfigShop> goods = GetStoreConfig(id); goods->shop_type == ConfigShop::COUPONS && double(goods->number) >= couponsNeeded)
			return id;
	}
	return 0;
}

void ProductConf::Read(const RowReader &in)
{
	in.Key(id);
	in.Read("displayName", displayName);
	in.Read("zw_price", price);
	COLUMNS(in, prodType, delivery);
}

Obj<ProductConf> GetProductBy(const Text &delivery, int32_t prodType)
{
	for(const Text &id : products.rows.Keys()) {
		if(Obj<ProductConf> product = GetProduct(id); product->delivery == delivery && product->prodType == prodType)
			return product;
	}
	return nullptr;
}

void ProductConf3::Read(const RowReader &in)
{
	in.Key(id);
	in.Read("zw_price", price);
	COLUMNS(in, prodType, currency);
}

Obj<ProductConf3> GetProduct3(const Text &id) { return Global::forVX ? products3.Get(id) : nullptr; }

void SlotsConfig_Gift::Read(const RowReader &in)
{
	Text pops;
	in.Read("actionType", type);
	in.Read("pops", pops);
	in.Read("shopType", extraInfo);
	if(!pops.empty()) {
		for(string_view pop : Split(pops, ','))
			gifts.Add(Text(pop));
	}
}

void SlotMachineLocalCfg::Read(const RowReader &in)
{
	in.Key(slotFolderName);
	in.Read("slot_name_lower", slotNameLower);
	in.Read("slot_machine_id", slotMachineId);
	in.Read("slot_id", slotId);
	in.Read("slot_name", slotName);
	in.Read("slot_base_bet", slotBaseBet);
	in.Read("slot_payline", slotPayLine);
}

bool IsLegalSlotId(const Text &slotId)
{
	for(const Text &folder : localSlotsMachines.rows.Keys()) {
		if(localSlotsMachines.Get(folder)->slotId == slotId)
			return true;
	}
	return false;
}
}
