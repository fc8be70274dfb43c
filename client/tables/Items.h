// Everything that a player can own, win or buy, in the fish game and in the slots hall.
#pragma once

#include "Table.h"
#include "client/core/ItemId.h"
#include "client/core/SkillId.h"

namespace Rivu::Config {
// ItemId has names for the items that the code itself knows.
struct Item : Shared {
	int itemId = 0;
	SkillId::Id skillId = SkillId::NONE;
	// The coins that the bag pays for one piece.
	int value = 0;
	int maxNumber = 0;
	int price = 0;
	Text icon;
	Text bigIcon;
	Text itemName;
	Text itemDesc;
	// Actions that the bag offers.
	SharedList<Text> actions;
	// The fewest pieces that the player can give away at once.
	int trade_limit = 0;
	// The server's number: 13101 for item 3101.
	ServerItemId serve_id{};
	int light_effect = 0;
	int light_effect2 = 0;

	void Read(const RowReader &in);
};

inline Table items{{"ct_item", "ct_slots_item"}, &Item::itemId};

inline Obj<Item> GetItem(int id) { return items.Get(id); }
// For scripts. Windows take the picture itself from ItemPicture.
inline Text GetItemIcon(int id) { return items.Get(id, &Item::icon); }
// In the player's language; empty for an unknown item.
Text ItemName(int id);

// Rare items shine in the windows that show them.
inline bool IsRare(int id)
{
	constexpr int RARE_ITEM_LIGHT = 2;
	return items.Get(id, &Item::light_effect) >= RARE_ITEM_LIGHT;
}

inline ServerItemId GetServeId(int id) { return items.Get(id, &Item::serve_id); }
// The server's names for rewards: "user:chip", which some messages shorten to "chip", "item:13101", "13101" ...
// 0 for an unknown name.
int GetItemId(const Text &name);
// Knows only what `CurrencyId` lists. The server says "coupon" for medals, and "conch" for coupons.
int GetMoneyId(std::string_view name);
inline Text GetItemIcon(const Text &name) { return GetItemIcon(GetItemId(name)); }
// The name by which the server knows the item: "chip", "item:13101".
Text ServerName(int id);
}
