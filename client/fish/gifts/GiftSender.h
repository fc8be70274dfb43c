// Requests for gifts: by a code, each day, with the month card, with better cannons, for tasks.
#pragma once

#include "client/net/NetSender.h"

namespace Rivu::NetSender {
// Redeems a gift code.
void CodeGift(Text code);
// Takes today's reward of the calendar.
void Sign();
// The calendar of a festival.
void SendFestivalCheckIn();
void SendFestivalCheckInReward(int day);
// Today's gift of the month card.
void GetMemberReward();

// The growing gift: packs for coupons, whose levels pay with every better cannon.
void RequestGrowthGifts();
void BuyGrowthGift(int packageId);
void GrowthGiftGet(int packageId, int levelId);
// The growth fund has two gifts for each better cannon: one for all players, one for the fund's buyers.
enum GrowthFundGift : int { FREE_GIFT = 1, BUYERS_GIFT };
void GrowthBigGiftGet(int weaponId, GrowthFundGift gift);
void GrowthBigGiftGetAll();

// The tasks of the day bring points, which open one box after the other.
void RequestDailyTasks();
void ClaimDailyTaskBox(int level);

// Requests the gifts that a new player gets on three days.
void RequestThreeDayGift();
void ClaimThreeDayGift();
// Requests the news about other players' gifts.
void RequestThreeDayGiftNews();
}
