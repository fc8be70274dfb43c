// Requests of the activities. Some are only used by scripts.
#pragma once

#include "client/net/NetSender.h"

namespace Rivu::NetSender {
// The pirates' board: the islands, a move, an attack on the pirate, and the reward of the day.
void CorsairUpdateMap();
void CorsairMove();
void CorsairHuntingAttack(int type);
void CorsairGetDailyReward();

// The magic box: its prizes, and a draw.
void RequestMagicRewardList();
void RequestMagicSlotResult();

// The cards of the season, a page in Lua. They give something each day while they last.
void SendWarcraftInfo(bool isPop);
void SendWarcraftFreeLottery();
void SendWarcraftExtendCardTime(int card_id);
void SendWarcraftCardUpgrade(int card_id);
void SendWarcraftRankList();
void SendWarcraftGetReward(int card_id);

// Free coins: `type` is a FreeCoinBonus::Type.
void FreeCoinInfo();
void FreeCoinGet(int type);

// The gift for players who allow push notifications.
void GetPushGiftInfo();
void GetPushGiftReward();

// The gift for topping up enough, and the reward for the daily task of the dice game.
void ClaimTopUpGift();
void ClaimMonopolyTaskReward();

// A tournament that no server holds yet.
void SendCmtbMatchInfo();
}
