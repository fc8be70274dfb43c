// Requests of the lobby's windows: calendar, bag, relics, growth packs, tasks, achievements.
#pragma once

#include "NetSender.h"

namespace Rivu::NetSender {
void CodeGift(Text codeStr);
void Sign();
void SendFestivalCheckIn();
void SendFestivalCheckInReward(int tag);
void GetMemberReward();
// `itemId` is the server's id: 10000 above the table id, except for boxes and the cannon upgrade.
void BagBuyItem(int count, int itemId);
void BagItemRecycle(int count, int itemId);
void BagItemUseCard(int itemId, Text phoneNum);
void BagVerifyUserId(int64_t toUserId);
void BagItemGive(int count, int itemId, int64_t toUserId);
void RequestResolve(int itemId);
void SendUseWingBox(int itemId);
void ComboNbomb();
void WeaponUseFromBag(int itemId);
void BatteryUpgrade(int itemId, int gunId);
// Activates a relic, or raises its level.
void UseRelic(int itemId);
void BuyGrowthGift(int packageId);
void GrowthGiftGet(int packageId, int levelId);
void GrowthBigGiftGet(int weaponId, int type);
void GrowthBigGiftGetAll();

// The tasks of the day bring points, which open one box after the other.
void RequestDailyTasks();
void TakeDailyTaskBox(int level);

// Requests the gifts that a new player gets on three days.
void RequestThreeDayGift();
void TakeThreeDayGift();
// Requests the news about other players' gifts.
void RequestThreeDayGiftLines();

// Requests the goals of a part of the group, or of the whole group. `activeSubId` is the part on display.
void SendGetAchievementInfo(int mainId, int subId, int activeSubId);
void SendGetAchievementReward(int64_t achievementId, int mainId);
}
