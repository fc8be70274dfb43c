#include "ConfigTables.h"

#include "client/tables/Items.h"
#include "client/tables/Weapons.h"
#include "sandbox/account/Account.h"

using namespace std;

namespace Rivu {
int ConfigTables::WeaponCost(int weaponId) { return Config::weapons.At(weaponId).weaponCost; }
int ConfigTables::DiamondPrice(int itemId) { return Config::items.At(itemId).price; }

Text ConfigTables::RewardName(int itemId)
{
	switch(itemId) {
		case CurrencyId::COINS: return Account::COINS;
		case CurrencyId::DIAMONDS: return Account::DIAMONDS;
		case CurrencyId::MEDALS: return Account::MEDALS;
		default: return Account::Item(itemId);
	}
}
}
