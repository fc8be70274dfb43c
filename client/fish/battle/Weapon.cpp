#include "Weapon.h"

#include "GameDataMessage.h"
#include "Me.h"
#include "NetCenter.h"

namespace Rivu {
HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gameId != FISH_GAME)
		return;
	Weapon::gunCrgId = msg.gdata.gunCrgId;
	Weapon::rareGunLists = msg.gdata.rareGunLists ? msg.gdata.rareGunLists : List<int32_t>();
	Weapon::rareGunDict = msg.gdata.rareGunDict ? msg.gdata.rareGunDict : Map<Text, int32_t>();
}
}
