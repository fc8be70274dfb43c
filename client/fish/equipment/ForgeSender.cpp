/*
 * Sends the forge's requests. Both attempts use the command "wpForge" over different channels, and
 * call Me::ExpectBetterCannon before sending.
 */
#include "ForgeSender.h"

#include "client/player/Me.h"

namespace Rivu::NetSender {
REQUEST(WeaponForge, int isUseRawCrystal)
{
	Me::ExpectBetterCannon();
	SendFishMsg("game", OnceOnly("wpForge"), {{"spar", isUseRawCrystal}});
}

REQUEST(WeaponForgeFish, int isUseRawCrystal)
{
	Me::ExpectBetterCannon();
	SendTableMsg("table_call2", OnceOnly("wpForge"), {{"spar", isUseRawCrystal}});
}

void RequestCannonPrivileges() { SendFishMsg("game", BestEffort("weapon_privilege")); }
}
