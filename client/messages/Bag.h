#pragma once

#include "PlayerMessages.h"

namespace Rivu {
// The player's items by their ids in the tables.
class Bag : public Shared {
public:
	struct Item {
		int32_t id = 0;
		int64_t count = 0;
		// The server's numbers for its pieces.
		std::vector<int64_t> ids;
	};

	// None when he has none of them.
	static const Item *GetItemInfoById(int32_t id);
	static int64_t Count(int32_t id);

	// Fills it anew, and raises "item_list_recive".
	static void SetBagInfo(const ItemList &msg);
	// Only the player's own changes. Raises "bag_item_change".
	static void ChangeData(const Chg &msg);

	// In the order in which the bag shows them.
	static inline Map<int32_t, Item> items;
};
}
