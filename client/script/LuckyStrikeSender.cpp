/*
 * Each function sends one message to "game", its name passed through OnceOnly, with the number it
 * was given as the sole argument.
 */
#include "LuckyStrikeSender.h"

#include "client/net/NetSender.h"

namespace Rivu::NetSender {
REQUEST(LuckyStrikeDraw, int times) { SendFishMsg("game", OnceOnly("second_anniversary_lottery_reward"), {{"lottery_type", times}}); }
void BuyLuckyStrikeStones(int count) { SendFishMsg("game", OnceOnly("second_anniversary_buy_egg"), {{"buyCount", count}}); }
void OpenLuckyStrikeBox(int index) { SendFishMsg("game", OnceOnly("second_anniversary_lottery_lock_box_reward"), {{"index", index}}); }
}
