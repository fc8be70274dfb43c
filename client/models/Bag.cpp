#include "Bag.h"

#include "EventCenter.h"
#include "GameDataMessage.h"
#include "Grow.h"
#include "HandlerPlayerProperty.h"
#include "Items.h"
#include "Me.h"
#include "NetCenter.h"
#include "NetSender.h"
#include "OfOnePlayer.h"
#include "Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int32_t SKILLS[] = {3101, 3102, 3103, 3104, 3110, 3126};
	// These live in windows of their own.
	bool IsElsewhere(int32_t id) { return (id >= 3529 && id <= 3531) || id == 3088 || id == 3089; }
	Bag::Item None(int32_t id)
	{
		Bag::Item item;
		item.id = id;
		return item;
	}
	bool IsWing(int32_t id) { return id >= 3901 && id <= 3999; }
}

const Bag::Item *Bag::GetItemInfoById(int32_t id) { return items.Has(id) ? &items.At(id) : nullptr; }

int64_t Bag::Count(int32_t id)
{
	const Item *item = GetItemInfoById(id);
	return item ? item->count : 0;
}

bool Bag::CanSell(int32_t id)
{
	bool isLaser = id >= 3106 && id <= 3109;
	return sellLists.Get(to_string(id), !isLaser || Me::laserSaleStatus);
}

vector<Text> Bag::Actions(int32_t id)
{
	vector<Text> actions;
	if(Obj<Config::Item> item = Config::GetItem(id))
		for(const Text &action : item->actions)
			if(Count(id) ? (action != "give" || !IsInPresentLimitItems(id)) && (action != "sell" || CanSell(id)) : action == "buy" || action == "combo")
				actions.push_back(action);
	return actions;
}

void Bag::SetBagInfo(const ItemList &msg)
{
	items = {};
	for(int32_t id : SKILLS)
		items.Set(id, None(id));
	vector<ItemList::Item> all = msg.tabs.empty() ? vector<ItemList::Item>() : msg.tabs[0].items;
	ranges::stable_sort(all, {}, &ItemList::Item::kindId);
	for(const ItemList::Item &got : all) {
		int32_t id = got.kindId - 10000;
		if(IsElsewhere(id) || !Config::GetItem(id))
			continue;
		Item item = items.Get(id, None(id));
		Grow(item.count, got.count);
		item.ids.push_back(got.id);
		if(!got.special.empty())
			item.special = got.special;
		if(got.expires)
			item.expires = got.expires;
		items.Set(id, item);
	}
	EventCenter::Trigger("item_list_recive");
}

void Bag::ChangeData(const Chg &msg)
{
	if(msg.userId != Me::userId || msg.itm.empty())
		return;
	for(const auto &[id, count] : msg.itm) {
		if(IsWing(id))
			NetSender::GetWingInfo();
		else if(!IsElsewhere(id) && Config::GetItem(id)) {
			Item item = items.Get(id, None(id));
			item.count = count;
			if(count > 0 || ranges::find(SKILLS, id) != end(SKILLS))
				items.Set(id, item);
			else
				items.Remove(id);
		}
	}
	EventCenter::Trigger("bag_item_change");
}

[[maybe_unused]] static const bool isTheWalletTold = (HandlerPlayerProperty::owned = &Bag::Count, true);

HANDLE("item_list", const MsgItemList &msg) { Bag::SetBagInfo(msg); }
HANDLE("chg", const MsgChg &msg) { Bag::ChangeData(msg); }

HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gameId != HALL_GAME)
		return;
	Bag::tradeStatus = msg.gdata.tradeStatus;
	Bag::trade_vip_limit = msg.gdata.trade_vip_limit;
	Bag::permanentList = msg.gdata.present_limit_items;
	Bag::sellLists = msg.gdata.sellLists ? msg.gdata.sellLists : Map<Text, int32_t>();
}

OF_ONE_PLAYER(Bag::items, Bag::tradeStatus, Bag::trade_vip_limit, Bag::permanentList, Bag::sellLists)
REFLECT(Bag, Shared) { STATICS(Count, IsInPresentLimitItems, CanSell, tradeStatus, trade_vip_limit, permanentList); }
}
