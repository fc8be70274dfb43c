#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// Numbers that the servers read from the same tables as their clients.
struct ConfigTables {
	// The whole table as a text; empty when there is none.
	static Text ReadTable(const Text &table);
	// The cells of a column by the ids of their rows.
	static std::map<int, Text> ReadTexts(const Text &table, const Text &column);
	// 0 for a cell that is not there.
	static int ReadCell(const Text &table, const Text &column, int id);
	static int WeaponCost(int weaponId) { return ReadCell("ct_weapon", "weapon_cost", weaponId); }
	// The item's price in diamonds.
	static int DiamondPrice(int itemId) { return ReadCell("ct_item", "price", itemId); }
	// The name in the account for an item of the tables.
	static Text RewardName(int itemId);
};
}
