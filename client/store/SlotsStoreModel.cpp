#include "SlotsStoreModel.h"

#include "client/core/Global.h"
#include "client/net/NetCenter.h"
#include "client/platform/SDKInterface.h"
#include "client/tables/Products.h"
#include "engine/core/Format.h"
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
	if(Global::forVX && info)
		SlotsStoreModel::ParseClientCtlGetInfo(*info);
}

// Reports purchases on the web page to the analytics of advertising.
HANDLE("game_get_vx_info", const Json &msg)
{
	const Json *result = SlotsDataParser::JsonObj(msg, "result");
	if(!Global::forVX || !result)
		return;
	for(const Json &id : SlotsDataParser::JArrayObj(*result, "info").Items()) {
		Log::Info("OnVXInfo,prodId is:" + id.ToText());
		if(Obj<Config::ProductConf3> product = Config::GetProduct3(id.ToText()))
			SDKInterface::Inst().Report("af_purchase", "gamePurchaseSth", Texts::Number(product->price, "0.##"), product->currency);
	}
}

REFLECT(SlotsStoreModel, Shared) { STATICS(hasVx, ChipPackCount, DiamondPackCount, IsOnShelf); }
}
