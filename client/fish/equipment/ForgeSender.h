// Requests for cannons, and of the forge, in the lobby and at a table.
#pragma once

#include "client/core/ItemId.h"
#include "client/net/NetSender.h"

namespace Rivu::NetSender {
void WeaponForge(int isUseRawCrystal);
void WeaponForgeFish(int isUseRawCrystal);
void BuyCrystals(int count, ServerItemId itemId);
// Requests the privileges of the player's cannon and of better ones.
void RequestCannonPrivileges();
}
