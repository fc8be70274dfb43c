// Requests of the bag, the relics and the achievements.
#pragma once

#include "client/core/ItemId.h"
#include "client/net/NetSender.h"

namespace Rivu::NetSender {
// Sells items of the bag.
void BagItemRecycle(int count, ServerItemId itemId);
// Redeems a card for phone credit. `itemId` is that of the single card in the bag.
void BagItemUseCard(int itemId, Text phoneNumber);
// Asks whether there is such a player, and then gives him items.
void BagVerifyUserId(int64_t toUserId);
void BagItemGive(int count, ServerItemId itemId, int64_t toUserId);
// Turns crystals into raw ones.
void RequestResolve(ServerItemId itemId);
void SendUseWingBox(ServerItemId itemId);
// Makes a super bomb out of ten bombs.
void ComboNbomb();
// Unlocks the cannon of an item.
void WeaponUseFromBag(ServerItemId itemId);
void BatteryUpgrade(int itemId, int skinId);
// Activates a relic, or raises its level.
void UseRelic(ServerItemId itemId);

// Requests the achievements of a part of the group, or of the whole group. `activeSubId` is the part on display.
void SendGetAchievementInfo(int mainId, int subId, int activeSubId);
void SendGetAchievementReward(int64_t achievementId, int mainId);
}
