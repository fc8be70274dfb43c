// Requests of the bag, the relics and the achievements.
#pragma once

#include "client/net/NetSender.h"

namespace Rivu::NetSender {
// The bag. `itemId` is the server's, see ItemId::ToServer; BatteryUpgrade alone has that of the tables.
void BagBuyItem(int count, int itemId);
// Sells items.
void BagItemRecycle(int count, int itemId);
// Redeems a card for phone credit.
void BagItemUseCard(int itemId, Text phoneNum);
// Asks whether there is such a player, and then gives him items.
void BagVerifyUserId(int64_t toUserId);
void BagItemGive(int count, int itemId, int64_t toUserId);
// Turns crystals into raw ones.
void RequestResolve(int itemId);
void SendUseWingBox(int itemId);
// Makes a super bomb out of ten bombs.
void ComboNbomb();
// Unlocks the cannon of an item.
void WeaponUseFromBag(int itemId);
void BatteryUpgrade(int itemId, int gunId);
// Activates a relic, or raises its level.
void UseRelic(int itemId);

// Requests the goals of a part of the group, or of the whole group. `activeSubId` is the part on display.
void SendGetAchievementInfo(int mainId, int subId, int activeSubId);
void SendGetAchievementReward(int64_t achievementId, int mainId);
}
