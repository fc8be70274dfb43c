#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Weapon.h"
#include "client/messages/ProfileMessages.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/wallet/GainLedger.h"

namespace Rivu {
// The forge's window may be closed by now.
HANDLE("wpForge", const Json &msg)
{
	auto forged = ReadAs<MsgWeaponForge>(msg.At("result"));

	// The message names the returned crystals.
	if(forged->reason == MsgWeaponForge::FAILED)
		GainLedger::MarkSeen(ItemId::CRYSTAL_RAW, forged->spar);
	if(forged->reason == MsgWeaponForge::FORGED) {
		Me::SetBestCannon(forged->level);
		// The server leaves the selection as it was.
		if(const PlayerInfo *me = Game::players.Me())
			Weapon::UnlockNext(forged->level, me->curWeapon().weaponId);
	}

	EventCenter::Trigger("weapon_forge", {forged});
}
}
