#include "ForgeSender.h"

namespace Rivu::NetSender {
REQUEST(WeaponForge, int isUseRawCrystal) { SendFishMsg("game", OnceOnly("wpForge"), {{"spar", isUseRawCrystal}}); }
REQUEST(WeaponForgeFish, int isUseRawCrystal) { SendTableMsg("table_call2", OnceOnly("wpForge"), {{"spar", isUseRawCrystal}}); }
void RequestCannonPrivileges() { SendFishMsg("game", BestEffort("weapon_privilege")); }
}
