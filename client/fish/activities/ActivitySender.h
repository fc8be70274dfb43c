// Requests of the activities. Some are only used by scripts.
#pragma once

#include "NetSender.h"

namespace Rivu::NetSender {
// Shows the offer that is known already ("dole_update"), and asks for the current one.
void DoleUpdate();
void DoleLottery();
void HuntShark(int times);
void CorsairUpdateMap();
void CorsairMove();
void CorsairHuntingAttack(int type);
void CorsairGetDailyReward();
void RequestMagicRewardList();
void RequestMagicSlotResult();
void SendFestivalCheckIn();
void SendFestivalCheckInReward(int tag);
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
}
