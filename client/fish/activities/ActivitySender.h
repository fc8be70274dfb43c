// Requests of the activities. Some are only used by scripts.
#pragma once

#include "NetSender.h"

namespace Rivu::NetSender {
// Shows the last known offer by "dole_update", and requests the current one.
void DoleUpdate();
void DoleLottery();

// The shark hunt has rankings by all hits and by the best hit, and gives torpedoes for coupons that were bought during it.
void HuntShark(int times);
void RequestSharkHunt();
void RequestSharkHunters();
void RequestSharkBestHits();
void RequestTorpedoGift();
void TakeTorpedoGift();

void CorsairUpdateMap();
void CorsairMove();
void CorsairHuntingAttack(int type);
void CorsairGetDailyReward();
void RequestMagicRewardList();
void RequestMagicSlotResult();
void SendWarcraftInfo(bool isPop);
void SendWarcraftFreeLottery();
void SendWarcraftExtendCardTime(int card_id);
void SendWarcraftCardUpgrade(int card_id);
void SendWarcraftRankList();
void SendWarcraftGetReward(int card_id);
void SendBallInkoHeatInfo();
void SendBallInkoHeat(int ball);
void SendBallInkoHeatPro(int ball);
void SendBallInkoHeatProNoFree(Text productId);
void FreeCoinInfo();
void FreeCoinGet(int type);
void GetPushGiftInfo();
void GetPushGiftReward();
void SendCmtbMatchInfo();
void TakeChargeGift();
void TakeMonopolyTaskReward();
}
