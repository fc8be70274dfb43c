#pragma once

#include "ItemId.h"
#include "PerPlayer.h"
#include "PlayerMessages.h"

namespace Rivu {
// What the player holds of one kind.
struct BagItemInfo : Shared {
	int32_t itemId = 0;
	int64_t count = 0;
	// The server's numbers for its pieces.
	List<int64_t> idArray;
	Text icon;
	// What can be done with it now.
	List<Text> actions;
	// In place of the words of its kind, if there are any.
	Text special;
	// So many are of no use to him: the server gives so many diamonds for them.
	int64_t spare = 0, diamonds = 0;
	// When it goes, in seconds since 1970; 0 for what stays.
	int64_t expires = 0;
};

// The player's items by their ids in the tables.
class Bag : public Shared {
public:
	// None when he has none of them.
	static Obj<BagItemInfo> GetItemInfoById(int32_t id) { return items.Get(id); }
	static int64_t Count(int32_t id);

	// Fills it anew, and raises "item_list_recive".
	static void SetBagInfo(const ItemList &msg);
	// Only the player's own changes. Raises "bag_item_change".
	static void ChangeData(const PlayerChange &msg);

	// Whether it must not be given away.
	static bool IsInPresentLimitItems(int32_t id) { return permanentList.IndexOf(id + ItemId::SERVER) >= 0; }
	// Whether the server buys it back; lasers only while it says so.
	static bool CanSell(int32_t id);
	// Something waits to be opened, or to be exchanged.
	static bool HasGift();
	// What can be done with it now. What he has none of can only be had.
	static List<Text> Actions(int32_t id);

	// 0 while nobody may give anything away; then the level that he is told of.
	static inline PerPlayer<int32_t> tradeStatus = 0, trade_vip_limit = 4;
	static inline PerPlayer<List<int32_t>> permanentList;
	static inline PerPlayer<Map<Text, int32_t>> sellLists;
	// In the order in which the bag shows them.
	static inline PerPlayer<Map<int32_t, Obj<BagItemInfo>>> items;
};
}
