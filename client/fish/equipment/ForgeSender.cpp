#include "ForgeSender.h"

namespace Rivu::NetSender {
REQUEST(WeaponForge, int isUseRawCrystal) { SendFishMsg("game", OnceOnly("wpForge"), {{"spar", isUseRawCrystal}}); }
REQUEST(WeaponForgeFish, int isUseRawCrystal) { SendTableMsg("table_call2", OnceOnly("wpForge"), {{"spar", isUseRawCrystal}}); }
REQUEST(BuyCrystals, int count, ServerItemId itemId) { SendFishMsg("item_fish", OnceOnly("buy"), {{"count", count}, {"itemId", itemId}}); }
void RequestCannonPrivileges() { SendFishMsg("game", BestEffort("weapon_privilege")); }
}
