/*
 * Keeps the ids of the slots hall's goods per player and answers whether a product is among them.
 * Two messages feed it: one replaces the lists of goods, the other sets the flag for payment on a
 * web page. StoreDeliveries asks IsOnShelf to choose how to show a delivery.
 */
#include "SlotsStoreModel.h"

#include "client/core/Global.h"
#include "client/net/NetCenter.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace NS_SLOTS {
void SlotsStoreModel::ParseSlotsStoreConfig(const Json &result)
{
	for(const Json &tab : JArrayObj(result, "tabs").Items()) {
		const Text kind = String(tab, "subStore");
		if(!tab.Has("items"))
			continue;
		if(kind == "chip")
			SlotsChipList = Get<vector<SlotsStoreChip>>(tab, "items");
		else if(kind == "diamond")
			SlotsDiamondList = Get<vector<SlotsStoreDiamond>>(tab, "items");
	}
}

void SlotsStoreModel::ParseClientCtlGetInfo(const Json &info)
{
	const Json *control = JsonObj(info, "zw_p_ctl");
	const Json *params = control ? JsonObj(*control, "params") : nullptr;
	if(params)
		hasVx = Int(*params, "h_p") != 0;
}

bool SlotsStoreModel::IsOnShelf(const Text &prodId)
{
	// Both lists hold the same type, as SlotsStoreDiamond is an alias, so one loop and one member
	// pointer serve them.
	for(const auto *shelf : {&SlotsChipList, &SlotsDiamondList}) {
		if(ranges::find(*shelf, prodId, &SlotsStoreChip::id) != shelf->end())
			return true;
	}
	return false;
}

HANDLE("store_config_slot_update", const Json &msg)
{
	if(const Json *result = SlotsDataParser::JsonObj(msg, "result"))
		SlotsStoreModel::ParseSlotsStoreConfig(*result);
}

HANDLE("game_client_ctl_get_info", const Json &msg)
{
	const Json *info = SlotsDataParser::ResultInfo(msg);
	// Without forVX the flag keeps its value, which is false at the start.
	if(Global::forVX() && info)
		SlotsStoreModel::ParseClientCtlGetInfo(*info);
}

REFLECT(SlotsStoreModel, Shared) { STATICS(hasVx, ChipPackCount, DiamondPackCount, IsOnShelf); }
}
