#include "EventCenter.h"
#include "Game.h"
#include "HeldGains.h"
#include "ItemId.h"
#include "Me.h"
#include "NetCenter.h"
#include "ProfileMessages.h"
#include "Weapon.h"

namespace Rivu {
// The forge's window may be closed by now.
HANDLE("wpForge", const Json &msg)
{
	auto forged = ReadAs<MsgWeaponForge>(msg.At("result"));

	// The message names the returned crystals.
	if(forged->reason == MsgWeaponForge::FAILED)
		HeldGains::MarkSeen(ItemId::CRYSTAL_RAW, forged->spar);
	if(forged->reason == MsgWeaponForge::FORGED) {
		Me::SetBestCannon(forged->level);
		// The server leaves the selection as it was.
		if(const PlayerInfo *me = Game::players.Me())
			Weapon::UnlockNext(forged->level, me->curWeapon().weaponId);
	}

	EventCenter::Trigger("weapon_forge", {forged});
}
}
