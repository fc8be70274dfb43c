#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// What many answers ask the tables of client/tables. Each throws when the table has no such row.
struct ConfigTables {
	static int WeaponCost(int weaponId);
	// The item's price in diamonds.
	static int DiamondPrice(int itemId);
};
}
