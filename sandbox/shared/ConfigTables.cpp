/*
 * Reads single numbers from the weapon and item tables by the id of the row.
 */
#include "ConfigTables.h"

#include "client/tables/Items.h"
#include "client/tables/Weapons.h"

using namespace std;

namespace Rivu {
int ConfigTables::WeaponCost(int weaponId) { return Config::weapons.At(weaponId).weaponCost; }
int ConfigTables::DiamondPrice(int itemId) { return Config::items.At(itemId).price; }

}
