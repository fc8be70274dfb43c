#pragma once

#include "client/core/ItemId.h"
#include "client/core/Moment.h"
#include "client/core/PerPlayer.h"
#include "client/messages/PlayerMessages.h"

namespace Rivu {
struct GameData;

// The player's items of one kind.
struct BagItemInfo : Shared {
	int itemId = 0;
	int64_t count = 0;
	// The server's ids of the single pieces.
	SharedList<int64_t> idArray;
	Text icon;
	// The item's own description, in place of that of its kind.
	Text special;
	// Number of pieces that the player cannot use.
	int64_t spareCount = 0;
	// The diamonds that the server gives for these pieces.
	int64_t spareDiamonds = 0;
	// None for a permanent item.
	Moment expires = Moment::NONE;

	// The actions that the bag offers now, for scripts.
	Variant Actions() const;
};

// What may be given away and sold.
struct TradeRules {
	// 0 while nobody may give items away; the player is told the level in `trade_vip_limit` then.
	int tradeStatus = 0, trade_vip_limit = 4;
	// The server's numbers of items that must not be given away.
	SharedList<int> permanentList;
	// Whether the server buys an item back, by its id.
	Map<Text, int> sellLists;
};

// The player's items by their ids in the tables.
class Bag : public Shared {
public:
	// Null when the player has no such item.
	static const BagItemInfo *GetItemInfoById(int id) { return items.Get(id).Get(); }
	// In the order of the bag.
	static std::vector<const BagItemInfo *> Items();
	static int64_t Count(int id);
	// For scripts, which hold items.
	static Obj<BagItemInfo> ShareItem(int id) { return items.Get(id); }
	static SharedList<Obj<BagItemInfo>> ShareItems();

	// Replaces all items, and raises "item_list_recive".
	static void SetBagInfo(const ItemList &msg);
	// Applies the changes of this player only. Raises "bag_item_change".
	static void ChangeData(const PlayerChange &msg);
	// The hall's settings tell which items may be given away and sold.
	static void Apply(const GameData &msg);

	// Whether the item must not be given away.
	static bool IsInPresentLimitItems(int id) { return trade().permanentList.Has(int(ItemId::ToServer(id))); }
	// Whether the server buys the item back; lasers only while the server says so.
	static bool CanSell(int id);
	// Whether a box can be opened, or spare pieces can be exchanged.
	static bool HasItemToOpen();
	// Actions that the bag offers now. For an item that the player lacks, these are only ways to get it.
	static SharedList<Text> Actions(int id);

	static inline PerPlayer<TradeRules, Bag> trade;

private:
	static BagItemInfo &FindOrAdd(int id);

	static inline PerPlayer<Map<int, Obj<BagItemInfo>>> items;
};
}
