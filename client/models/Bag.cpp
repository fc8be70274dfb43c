/*
 * Keeps one record for each kind of item, by its id in the tables. The server's "item_list"
 * rebuilds the records and "chg" corrects single counts; both create missing records through
 * FindOrAdd and then raise an event that refreshes the red dots. The hall's "game_data" replaces
 * the trade rules. Actions brings the two together with the tables to tell what the bag offers for
 * an item.
 */
#include "Bag.h"

#include "GameNotify.h"
#include "client/core/AddSaturated.h"
#include "client/core/AtStart.h"
#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/core/Listen.h"
#include "client/messages/GameDataMessage.h"
#include "client/net/CommonSender.h"
#include "client/net/HandleJson.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/tables/Items.h"
#include "client/wallet/Balances.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int MAX_ITEM_NUM = 10'000;
	// The bag lists these even when the player has none.
	constexpr int SKILLS[] = {ItemId::LOCK, ItemId::FREEZE, ItemId::SUMMON, ItemId::FURY, ItemId::NBOMB, ItemId::SUPER_NBOMB};

	// Items with windows of their own.
	bool IsShownElsewhere(int id)
	{
		// Items with these numbers are in no table.
		constexpr int FIRST_UNLISTED = 3529, LAST_UNLISTED = 3531;
		// Both ends belong to the range, so 3529, 3530 and 3531 are left out.
		return (id >= FIRST_UNLISTED && id <= LAST_UNLISTED) || id == ItemId::MONTH_CARD || id == ItemId::WELCOME_GIFT;
	}

	// Chests contain lasers, and boxes contain wings. The player opens both in the bag.
	bool IsBox(int id)
	{
		// Relies on the ids of each group being consecutive: a new box outside these ranges raises
		// no red dot.
		return (id >= ItemId::LASERBOX1 && id <= ItemId::LASERBOX4) || (id >= ItemId::WINGBOX_ICE && id <= ItemId::WINGBOX_LIGHT);
	}
}

AT_START { Balances::CountItemsWith(&Bag::Count); }

Variant BagItemInfo::Actions() const { return ToVariant(Bag::Actions(itemId)); }

int64_t Bag::Count(int id)
{
	const BagItemInfo *item = GetItemInfoById(id);
	return item ? item->count : 0;
}

vector<const BagItemInfo *> Bag::Items()
{
	vector<const BagItemInfo *> list;
	for(auto [id, item] : items)
		list.push_back(item.Get());
	return list;
}

// The list is new, but its entries are the bag's own records, so a script that changes one changes
// the bag.
SharedList<Obj<BagItemInfo>> Bag::ShareItems()
{
	SharedList<Obj<BagItemInfo>> list;
	for(const auto &[id, item] : items)
		list.Add(item);
	return list;
}

void Bag::SetBagInfo(const ItemList &msg)
{
	// Counts are summed below, so without this reset a second list would add to the first.
	items = {};
	for(int id : SKILLS)
		FindOrAdd(id);

	// Only the first tab is read. Without tabs the bag holds just the skills, with count 0.
	vector<ItemList::Item> pieces = msg.tabs.empty() ? vector<ItemList::Item>() : msg.tabs[0].items;
	// Pieces of one kind become neighbours and, as the sort is stable, keep the server's order.
	// This matters below, where the last piece of a kind decides some fields.
	ranges::stable_sort(pieces, {}, &ItemList::Item::kindId);
	for(const ItemList::Item &piece : pieces) {
		int id = ItemId::FromServer(piece.kindId);
		if(IsShownElsewhere(id) || !Config::GetItem(id))
			continue;

		BagItemInfo &item = FindOrAdd(id);
		// Two pieces of one kind with counts 3 and 4 make one record with count 7 and two ids.
		AddSaturated(item.count, piece.count);
		item.idArray.Add(piece.id);
		if(!piece.special.empty())
			item.special = piece.special;
		if(piece.expires != Moment::NONE)
			item.expires = piece.expires;
		// Unlike the count, these are not summed: the last piece of a kind sets them, even to 0.
		item.spareCount = piece.spare;
		item.spareDiamonds = piece.diamonds;
	}

	EventCenter::Trigger("item_list_recive");
}

void Bag::ChangeData(const PlayerChange &msg)
{
	if(msg.userId != Me::userId() || msg.itm.empty())
		return;

	for(const auto &[id, count] : msg.itm) {
		// Wings have no record here; the change only leads to a request for the wings' own data.
		if(ItemId::IsWing(id))
			NetSender::GetWingInfo();
		else if(!IsShownElsewhere(id) && Config::GetItem(id)) {
			// The message holds the new total, not a difference: 5 owned and a change of 3 leave
			// 3.
			FindOrAdd(id).count = count;
			// A used-up item leaves the bag, except the skills, which stay with count 0.
			if(count < 1 && ranges::find(SKILLS, id) == end(SKILLS))
				items.Remove(id);
		}
	}

	EventCenter::Trigger("bag_item_change");
}

void Bag::Apply(const GameData &msg)
{
	if(msg.gameId != HALL_GAME)
		return;
	trade = TradeRules{
		.tradeStatus = msg.gdata.tradeStatus,
		.trade_vip_limit = msg.gdata.trade_vip_limit,
		.permanentList = msg.gdata.present_limit_items,
		.sellLists = msg.gdata.sellLists,
	};
}

// The server's entry for the id decides if there is one. Without an entry, lasers follow the
// player's sale status and other items can be sold.
bool Bag::CanSell(int id) { return trade().sellLists.Get(to_string(id), !ItemId::IsLaser(id) || Me::laserSaleStatus()); }

bool Bag::HasItemToOpen()
{
	for(auto [id, item] : items) {
		// The count is checked because skills keep a record at 0.
		if(item->count > 0 && (IsBox(id) || item->spareCount > 0))
			return true;
	}
	return false;
}

SharedList<Text> Bag::Actions(int id)
{
	SharedList<Text> actions;
	const BagItemInfo *owned = GetItemInfoById(id);
	if(owned && owned->spareCount > 0) {
		actions.Add("exchange");
		// With 2 pieces, both spare, "exchange" is the only action. With 3 pieces and 2 spare, the
		// ordinary actions follow it.
		if(owned->spareCount >= owned->count)
			return actions;
	}

	auto isOffered = [id, isOwned = Count(id) > 0](const Text &action) {
		if(!isOwned)
			return action == "buy" || action == "combo";
		return (action != "give" || !IsInPresentLimitItems(id)) && (action != "sell" || CanSell(id));
	};

	// The table's row gives the candidates and their order; an item without a row has none.
	if(Obj<Config::Item> item = Config::GetItem(id)) {
		for(const Text &action : item->actions) {
			if(isOffered(action))
				actions.Add(action);
		}
	}
	return actions;
}

// The reference stays good only while the record is in `items` or is held elsewhere, so don't use
// it after a removal. An id without a row in the tables still gets a record, but no icon.
BagItemInfo &Bag::FindOrAdd(int id)
{
	if(Obj<BagItemInfo> known = items.Get(id))
		return *known;
	Obj<BagItemInfo> item = New<BagItemInfo>();
	item->itemId = id;
	Balances::Track(id);
	if(Obj<Config::Item> kind = Config::GetItem(id))
		item->icon = kind->bigIcon;
	items.Set(id, item);
	return *item;
}

// Asked only while the server has sent no notice named "bag", since GetNotify looks at those
// first.
LOCAL_RED_DOT("bag") { return Bag::HasItemToOpen(); }

LISTEN("item_list_recive") { GameNotify::Refresh(); }

LISTEN("bag_item_change") { GameNotify::Refresh(); }

HANDLE("item_list", const MsgItemList &msg) { Bag::SetBagInfo(msg); }

HANDLE("chg", const MsgChg &msg) { Bag::ChangeData(msg); }

HANDLE("game_data", const MsgGameData &msg) { Bag::Apply(msg); }

REFLECT(BagItemInfo, Shared)
{
	FIELDS(itemId, count, idArray, icon, special, expires);
	PROPERTY(actions, Actions);
}

REFLECT(Bag, Shared)
{
	STATICS(Count, IsInPresentLimitItems, CanSell);
	STATICS_OF(trade, tradeStatus, trade_vip_limit, permanentList, sellLists);
	AddStatic("MAX_ITEM_NUM", &MAX_ITEM_NUM);
	AddStatic("SetBagInfo", &HandleJson<MsgItemList, &Bag::SetBagInfo>);
	AddStatic("ChangeData", &HandleJson<MsgChg, &Bag::ChangeData>);
	AddStatic("SetGameData", &HandleJson<MsgGameData, &Bag::Apply>);
	AddStatic("GetItemInfoById", &Bag::ShareItem);
	AddStaticProperty("itemArr", &Bag::ShareItems);
}
}
