/*
 * Copies the weapon data of the fish game from "game_data" into static fields; messages of other
 * games change nothing.
 */
#include "Weapon.h"

#include "GameDataMessage.h"
#include "Me.h"
#include "NetCenter.h"
#include "Reflect.h"
#include "Weapons.h"

namespace Rivu {
namespace {
	// The ladder's last weapon, before and after the new forge opens.
	constexpr int32_t LAST = 2149, LAST_OF_NEW_FORGE = 2157;
}

HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gameId != FISH_GAME)
		return;
	Weapon::gunCrgId = msg.gdata.gunCrgId;
	// An absent list becomes an empty one, so entries of an earlier message do not linger and no
	// null is stored.
	Weapon::rareGunLists = msg.gdata.rareGunLists ? msg.gdata.rareGunLists : List<int32_t>();
	Weapon::rareGunDict = msg.gdata.rareGunDict ? msg.gdata.rareGunDict : Map<Text, int32_t>();
	Config::maxWeaponId = msg.gdata.isNewWeaponForgeOpen == 1 ? LAST_OF_NEW_FORGE : LAST;
}

REFLECT(Weapon, Shared) { STATICS(_unLockList, gunCrgId, ShowGunList, rareGunLists, isShowForgeGuide, GetRareLevel); }
}
