// Requests of the forge.
#pragma once

#include "client/core/ItemId.h"
#include "client/net/NetSender.h"

namespace Rivu::NetSender {
// Tries to forge the next cannon: the first one in the lobby, the second at a table.
void WeaponForge(int isUseRawCrystal);
void WeaponForgeFish(int isUseRawCrystal);
// Requests the privileges of the player's cannon and of better ones.
void RequestCannonPrivileges();
}
