// Requests of the lobby's windows: calendar, bag, relics, growth packs, tasks, achievements.
#pragma once

#include "NetSender.h"

namespace Rivu::NetSender {
// Redeems a gift code.
void CodeGift(Text codeStr);
// Takes today's reward of the calendar.
void Sign();
// The calendar of a festival.
void SendFestivalCheckIn();
void SendFestivalCheckInReward(int tag);
// Today's gift of the month card.
void GetMemberReward();

// The bag. `itemId` is the server's id: 10000 above the table id, except for boxes and the cannon upgrade.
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

// The growing gift: packs for coupons, whose levels pay with every better cannon.
void BuyGrowthGift(int packageId);
void GrowthGiftGet(int packageId, int levelId);
// The growth fund. `type`: 1 for the free gift of that cannon, 2 for the one of the fund's buyers.
void GrowthBigGiftGet(int weaponId, int type);
void GrowthBigGiftGetAll();

// The tasks of the day bring points, which open one box after the other.
void RequestDailyTasks();
void ClaimDailyTaskBox(int level);

// Requests the gifts that a new player gets on three days.
void RequestThreeDayGift();
void ClaimThreeDayGift();
// Requests the news about other players' gifts.
void RequestThreeDayGiftLines();

// Requests the goals of a part of the group, or of the whole group. `activeSubId` is the part on display.
void SendGetAchievementInfo(int mainId, int subId, int activeSubId);
void SendGetAchievementReward(int64_t achievementId, int mainId);
}
